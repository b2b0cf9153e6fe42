import { windows } from '@/platform/loader'
import { pageOf } from './links'

/** What a picture that leads to `url` is called for whoever hears the app: as the page there. */
export function linkName(url: string) {
  const route = pageOf(url)?.replace(/^\/|\?.*/gs, '') ?? ''
  return windows[route]?.title || '查看详情'
}
