import { shallowRef } from 'vue'
import type { CodedRegion, Paper } from '@/api/registration'
import { call } from '@/platform/request'
import { useNeeded } from '@/ui/lists/needed'

export interface Branch {
  id: string | number
  name: string
  child?: Branch[]
}

const trees = {
  business: { names: ['prov_id', 'area_id', 'district_id'], prompt: '请选择经营城市' },
  registered: { names: ['reg_prov_id', 'reg_area_id', 'reg_district_id'], prompt: '请选择营业执照注册城市' },
  card: { names: ['bank_prov_id', 'bank_area_id'], prompt: '点击选择注册银行卡城市' },
  /** Only the service itself is told, not its group. */
  service: { names: [undefined, 'mcc_id'], prompt: '请选择服务范围' },
} satisfies Record<string, { names: (keyof Paper | undefined)[]; prompt: string }>

export type TreeName = keyof typeof trees

export const fieldsOfTree = (tree: TreeName): (keyof Paper | undefined)[] => trees[tree].names

const branch = ({ code, name, child }: CodedRegion): Branch => ({ id: code, name, child: child?.map(branch) })

/** The branches from the root to this one. */
function pathTo(tree: Branch[], id: Branch['id']): Branch[] {
  for (const node of tree) {
    const isIt = String(node.id) === String(id)
    const below = isIt ? [] : pathTo(node.child ?? [], id)
    if (isIt || below.length) return [node, ...below]
  }
  return []
}

/** Regions and services, as the server has them. What got lost is asked for again. */
export function useTrees(paper: () => Paper) {
  const regions = shallowRef<Branch[]>([])
  const services = shallowRef<Branch[]>([])

  const { load } = useNeeded([
    async () => {
      const { code, data } = await call('GET /merch/pcd', { pid: 'all' })
      if (code === 1) regions.value = data.map(branch)
      return code === 1
    },
    async () => {
      const { code, data } = await call('GET /index/getAllGroupStore', {})
      if (code === 1) services.value = data.map(({ childlist, ...group }) => ({ ...group, child: childlist }))
      return code === 1
    },
  ])

  /** How a sheet for it looks, and what has been chosen. */
  function treeOf(name: TreeName) {
    const { names, prompt } = trees[name]
    const tree = name === 'service' ? services.value : regions.value
    const last = names.map(name => (name && (paper()[name] as Branch['id'])) || '').findLast(Boolean)
    const path = last ? pathTo(tree, last) : []
    return {
      ...{ tree, prompt, column: names.length as 2 | 3, ids: path.map(({ id }) => id) },
      text: name === 'service' ? path.at(-1)?.name : path.map(({ name }) => name).join(''),
    }
  }

  function take(name: TreeName, chosen: Branch[]) {
    for (const [level, field] of trees[name].names.entries())
      if (field) Object.assign(paper(), { [field]: chosen[level]?.id ?? '' })
  }

  return { load, treeOf, take }
}
