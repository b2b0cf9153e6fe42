const percents: Record<string, number> = { 5: 20, 10: 50, 15: 100 }

/** What a store's free-coupon rate brings, in percent of the bill. */
export const freePercent = (rate: number | string) => percents[Number(rate)] ?? 0
