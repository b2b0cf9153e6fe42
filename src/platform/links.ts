import type { LinksApi } from '@/api/links'
import { settings } from '@/settings'
import { callUrl } from './request'
import type { Method } from './wire'

/** Asks the service that makes links into other platforms. Answers are like those of `call`. */
export function callLinks<K extends keyof LinksApi>(endpoint: K, data: LinksApi[K]['send']) {
  const [method, path] = endpoint.split(' ') as [Method, string]
  return callUrl<LinksApi[K]['data']>(settings.linkurl + path, { method, data })
}
