// The rules of choosing a SKU: one value in each spec row, and only what can be completed. A choice holds the value of
// each row, empty where there is none.

export interface Spec {
  name: string
  item: { name: string }[]
}

interface Combination {
  difference: string[]
}

interface Priced {
  price: string
  stock: number
}

/** Those that can be bought; all of them where everything has sold out. */
export function buyable<Sku extends Pick<Priced, 'stock'>>(skus: Sku[]) {
  const inStock = skus.filter(({ stock }) => stock > 0)
  return inStock.length ? inStock : skus
}

export const isComplete = (choice: string[]) => choice.every(Boolean)

/** For each row, the values that some SKU has together with what is chosen in the other rows. */
export function openValues(skus: Combination[], choice: string[]) {
  const open = choice.map(() => new Set<string>())
  for (const { difference } of skus) {
    const differs = (value: string, row: number) => value !== '' && value !== difference[row]
    const first = choice.findIndex(differs)
    if (first < 0) difference.forEach((value, row) => open[row]?.add(value))
    else if (first === choice.findLastIndex(differs)) open[first]!.add(difference[first]!)
  }
  return open
}

const withValue = (choice: string[], row: number, value: string) =>
  choice.map((other, index) => (index === row ? value : other))

/** Takes a value, or gives it up when it was chosen already. */
export const toggle = (choice: string[], row: number, value: string) =>
  withValue(choice, row, choice[row] === value ? '' : value)

/** The first value of every row that goes with those before it. */
export const firstChoice = (rows: Spec[], skus: Combination[]) =>
  rows.reduce<string[]>(
    (choice, { item }, row) => {
      const open = openValues(skus, choice)[row]!
      return withValue(choice, row, item.find(({ name }) => open.has(name))?.name ?? '')
    },
    rows.map(() => ''),
  )

/**
 * What is chosen at first: it can be bought, and costs as much as the page says. Where that has sold out, it is the cheapest
 * of the others.
 */
export function defaultChoice(rows: Spec[], skus: (Combination & Priced)[], price?: string) {
  const there = buyable(skus)
  const costing = (price: number) => there.filter(sku => Number(sku.price) === price)
  const asSaid = costing(Number(price))
  const least = Math.min(...there.map(sku => Number(sku.price)))
  return firstChoice(rows, asSaid.length ? asSaid : costing(least))
}

/** The SKU of a complete choice; of several alike, the first. Goods without rows have just one. */
export const skuOf = <Sku extends Combination>(skus: Sku[], choice: string[]) =>
  isComplete(choice)
    ? skus.find(({ difference }) => choice.every((value, row) => difference[row] === value))
    : undefined
