import { shallowRef } from 'vue'
import { msg } from '@/corvex'
import { useOnce } from '@/ui/forms/once'
import { call, ok } from '@/platform/request'

export interface Region {
  id: number
  pid?: number
  name: string
  child?: Region[]
}

export const regions = shallowRef<Region[]>([])

/** Asks the server for its regions until they are there. */
export const [loadRegions, loadingRegions] = useOnce(async () => {
  if (regions.value.length) return
  const reply = await call('GET /corvex/common/area', {})
  if (!ok(reply)) return
  if (!reply.data.length) msg('数据表area为空，请在后台安装示例插件')
  regions.value = reply.data.map(({ city, ...province }) => ({
    ...province,
    // An empty list would wait for a choice that nobody can make.
    child: city.map(({ area, ...city }) => ({ ...city, child: area?.length ? area : undefined })),
  }))
})
