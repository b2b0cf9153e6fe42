import { shallowRef } from 'vue'
import { msg } from '@/corvex'
import { call, ok } from '@/platform/request'

export interface Region {
  id: number
  pid?: number
  name: string
  child?: Region[]
}

const regions = shallowRef<Region[]>([])

/** The server's regions, asked for once. */
export function useRegions() {
  if (!regions.value.length) void load()
  return regions
}

async function load() {
  const reply = await call('GET /corvex/common/area', {})
  if (!ok(reply)) return
  if (!reply.data.length) msg('数据表area为空，请在后台安装示例插件')
  regions.value = reply.data.map(({ city, ...province }) => ({
    ...province,
    child: city.map(({ area, ...city }) => ({ ...city, child: area })),
  }))
}
