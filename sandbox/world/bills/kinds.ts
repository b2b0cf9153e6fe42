import Big from 'big.js'

const phoneSavings: Record<number, string> = { 50: '1.50', 100: '3.00' }

/**
 * Bills that people pay here. `order_type` is what the lists of their orders are asked with; `card` is the account of
 * their gift card, and `gift` the number that it is claimed by.
 */
export const billKinds = {
  mobile: {
    name: '话费',
    order_type: undefined,
    card: 'mobile_recharge_price',
    gift: 0,
    amounts: [50, 100, 200],
    /** May a part of it arrive? */ inParts: false,
    saving: (amount: number) => phoneSavings[amount] ?? '6.00',
    subsidy: (amount: number) => Big(amount).times(0.01).toFixed(2),
  },
  power: {
    name: '电费',
    order_type: '2',
    card: 'power_price',
    gift: 2,
    amounts: [100, 200, 300],
    inParts: true,
    saving: (amount: number) => Big(amount).times(0.048).toFixed(2),
    subsidy: (amount: number) => Big(amount).times(0.024).toFixed(2),
  },
} as const

export type BillKind = keyof typeof billKinds
