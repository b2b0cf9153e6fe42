import type { Link } from '@/pages'

/** Where a store has its codes to print: the one that earns red packets, and the one for gifts. */
export const printedCodes: [name: string, page: Link][] = [
  ['下载收款码', '/pages/shopsys/aishops/shoukuanCode?title=下载收款码'],
  ['下载赠品码', '/pages/shopsys/aishops/shoukuanCode?type=1&title=下载赠品码'],
]
