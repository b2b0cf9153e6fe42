import { settings } from '@/settings'
import { ask } from './feedback'
import { wait } from './wait'

/** Phones that have the app of this address leave the browser for it; whoever is still here after a moment has none. */
export async function openOtherApp(address: string) {
  location.href = address
  await wait(1500)
  return document.hidden
}

/** Opens a WeChat mini program, the maker's own unless another is named. */
export async function launchProgram(path: string, id = settings.programId) {
  const address = `weixin://dl/business/?appid=${encodeURIComponent(id)}&path=${encodeURIComponent(path)}`
  if (!id || !(await openOtherApp(address))) await ask({ content: '当前环境不支持微信操作!', notice: true })
}
