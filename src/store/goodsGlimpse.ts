/** What a list shows of goods. Their page begins with it while the rest is on its way. */
export interface Glimpse {
  id: number
  title: string
  image: string
  price?: string
  shop_id?: number
  shop?: { isself: number }
  /** The address of its picture as it was shown: the phone has that already. */
  picture?: string
}

let last: Glimpse | undefined

export const keepGlimpse = (goods: Glimpse) => void (last = goods)

export const glimpseOf = (id: number) => (last?.id === id ? last : undefined)
