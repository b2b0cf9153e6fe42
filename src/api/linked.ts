/** What the document asks for before the page that a link leads to is there. After a last "/" comes a number. */
export const linkedEndpoints = [
  'GET /corvex/product/goods',
  'GET /corvex/product/lists',
  'GET /corvex/shop/getShopInfo',
  'GET /merch/shopInfo/shopId/',
  'GET /shop/detail',
] as const

type Numbered<Name> = Name extends `${string}/` ? `${Name}${string}` : Name
export type LinkedEndpoint = Numbered<(typeof linkedEndpoints)[number]>
