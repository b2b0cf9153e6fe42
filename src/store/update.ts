import { reactive } from 'vue'
import type { UpdateRecord } from '@/api/common'
import { ask, toast } from '@/platform/feedback'
import { openPage, topPage } from '@/platform/pages'
import type { PackageInfo } from '@/platform/keptRecords'
import { call } from '@/platform/request'
import { storage } from '@/platform/storage'
import { settings } from '@/settings'

/** A newer build of the app that the server offers. */
export const update = reactive({
  /** The user is being asked. */
  update: false,
  /** The change log in it is plain text with line breaks. */
  data: { content: '' } as Pick<UpdateRecord, 'content'> & Partial<UpdateRecord>,
  /** "wgt" is installed by the app itself, "url" by hand from a web page. */
  link: { url: '', type: 'wgt' as 'wgt' | 'url' },
  download: {
    start: false,
    install: false,
    progress: 0,
    totalBytesWritten: 0,
    totalBytesExpectedToWrite: 0,
  },
  /** It is installed and waits for a restart. */
  doUpdate: false,
})

const key = 'corvex:update'
const past = () => storage.get(key)
const remember = (path: string | null, ignore: boolean) => storage.set(key, { path, ignore })

const note = (text: string) => settings.debug && console.log(text)
const installer = () => import('@/platform/installer')
const isIos = /iphone|ipad|ipod/i.test(navigator.userAgent)
const isHot = (link: string) => /.wgt/.test(link)

export async function checkUpdate() {
  if (past()?.ignore) return
  const { code, data } = await call('GET /corvex/common/update', {})
  if (code !== 1) return
  if (!data) return void note('暂未发现任何更新版本')
  if (!(Number(data.versionCode) > Number(settings.versionCode))) return tidy()
  if (isHot(data.androidLink)) offer(data)
  else await upApp({ ...data, version: data.versionCode, downloadurl: settings.cdnurl + data.androidLink })
}

/** Drops a package that has been installed, can't be, or is too old. */
async function tidy() {
  const path = past()?.path
  if (!path) return
  await (await installer()).dropPackage(path)
  storage.remove(key)
}

function offer(record: UpdateRecord) {
  update.data = record
  const link = isIos ? record.iosLink : record.androidLink
  if (!link) return
  update.link = { url: settings.cdnurl + link, type: isHot(link) ? 'wgt' : 'url' }
  // No browser opens a page without a tap.
  if (record.enforce === 1 && update.link.type === 'wgt') void downloadUpdate()
  else update.update = true
}

/** Fetches the package and installs it, or goes on where an earlier start has stopped. */
export async function downloadUpdate() {
  const { url, type } = update.link
  if (type === 'url') {
    note('弹出更新')
    return void window.open(settings.updateurl, '_blank', 'noopener')
  }
  if (past()?.path === url && (await (await installer()).keptPackage(url))) return resume()
  const { download } = update
  download.start = true
  try {
    await tidy()
    const { keepPackage, ...platform } = await installer()
    await keepPackage(url, await platform.download(url, progress => Object.assign(download, progress)))
    remember(url, false)
  } catch (error) {
    if (settings.debug) console.warn('update', error)
    return toast(`有更新，但更新文件异常：${url}`, { duration: 5000 })
  } finally {
    download.start = false
  }
  await install()
}

async function resume() {
  note('已经下载过，未安装')
  update.update = false
  const content = '没有完成安装或安装的版本号不是最新！是否要继续安装更新包呢？'
  const agreed = update.data.enforce === 1 || (await ask({ title: '更新尚未完成', content }))
  // What fails twice would always fail: the next update begins anew.
  if (agreed && !(await install())) await tidy()
}

async function install() {
  note('开始安装')
  const { download, link, data } = update
  download.install = true
  try {
    const platform = await installer()
    await platform.install(await platform.keptPackage(link.url), data as UpdateRecord)
    update.update = false
    setTimeout(() => (update.doUpdate = true), 2000)
    return true
  } catch (error) {
    toast(`安装失败：${(error as Error).message}`, { duration: 8000 })
    return false
  } finally {
    download.install = false
  }
}

/** The user will not be asked about updates again. */
export function ignoreUpdate() {
  remember(null, true)
  update.update = false
}

/** Long enough to see that the tap has worked. */
export const restartApp = () => setTimeout(() => location.reload(), 500)

/** A whole installer is offered on a page of its own. */
async function upApp(info: PackageInfo) {
  const page = 'pages/upgrade-center/pages/upgrade-popup'
  storage.set('__package_info__', info)
  if (topPage()?.route !== page) await openPage(`/${page}?local_storage_key=__package_info__`)
  if (topPage()?.route === page) return
  console.error('更新弹框跳转失败')
  storage.remove('__package_info__')
}
