import { settings } from '@/settings'
import { ask, whileLoading } from './feedback'
import { leaveApp } from './outside'
import { wait } from './wait'

/** What a browser would follow itself leads to no other app: it would take the place of ours, or run in it. */
function isOfOtherApp(address: string) {
  try {
    return !/^(https?|javascript|vbscript|data|blob|file|about):$/.test(new URL(address).protocol)
  } catch {
    return false
  }
}

/**
 * Phones that have the app of this address leave the browser for it; whoever is still here after a moment has none.
 * Only an app's own address is followed.
 */
export async function openOtherApp(address: string) {
  if (!isOfOtherApp(address)) return false
  await leaveApp(address)
  await whileLoading('打开中', wait(1500))
  return document.hidden
}

/** Opens a WeChat mini program, the maker's own unless another is named. */
export async function launchProgram(path: string, id = settings.programId) {
  const address = `weixin://dl/business/?appid=${encodeURIComponent(id)}&path=${encodeURIComponent(path)}`
  if (!id || !(await openOtherApp(address))) await ask({ content: '当前环境不支持微信操作!', notice: true })
}
