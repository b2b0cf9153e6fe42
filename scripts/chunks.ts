import { normalizePath } from 'vite'

interface Graph {
  getModuleInfo(id: string): { importedIds: string[]; dynamicallyImportedIds: string[] } | null
}

const links = normalizePath(`${import.meta.dirname}/../src/linked.ts`)
/** A store's page needs nearly all that many pages share. */
export const isQuick = (page: string) => !page.endsWith('/shop/index.vue')

let needed: Set<string> | undefined

/** Who comes by a link or a code waits for what these pages need, and not for what only others do. */
export function neededByLinks(id: string, graph: Graph) {
  if (!needed) {
    needed = new Set(graph.getModuleInfo(links)!.dynamicallyImportedIds.filter(isQuick))
    for (const id of needed) for (const next of graph.getModuleInfo(id)?.importedIds ?? []) needed.add(next)
  }
  return needed.has(id) ? 'needed' : null
}
