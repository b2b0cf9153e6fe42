import { settings } from '@/settings'
import { ask } from './feedback'
import { wait } from './wait'

/**
 * Opens a WeChat mini program, the maker's own unless another is named. Phones that have WeChat leave the browser for
 * it; whoever is still here after a moment has none.
 */
export async function launchProgram(path: string, id = settings.programId) {
  if (id) {
    location.href = `weixin://dl/business/?appid=${encodeURIComponent(id)}&path=${encodeURIComponent(path)}`
    await wait(1500)
  }
  if (!id || !document.hidden) await ask({ content: '当前环境不支持微信操作!', notice: true })
}
