import { oss } from '@/corvex'
import { download } from '@/platform/album'
import { environment } from '@/platform/environment'
import { tellLost, toast } from '@/platform/feedback'
import { openWindow } from '@/platform/sites'
import { settings } from '@/settings'

/** Saves the letter with which somebody lets another person take the money. */
export async function saveLetter() {
  const address = oss(settings.letterFile)
  // That of WeChat keeps no files, but leads to a browser that does.
  if (environment === 'wechat') return void (openWindow(address) || toast('打开文档失败'))
  const file = await fetch(address)
    .then(answer => (answer.ok ? answer.blob() : undefined))
    .catch(() => undefined)
  if (!file) return tellLost()
  download(new File([file], '授权结算委托书.docx', { type: file.type }))
  toast('文件已保存在“下载”')
}
