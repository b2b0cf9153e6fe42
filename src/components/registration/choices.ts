import type { Paper } from '@/api/registration'

interface Choice {
  title: string
  options: [value: number, text: string][]
  /** For values that are chosen no more, but may have been. */
  unit?: string
}

const rates = (values: number[], unit: string): Choice['options'] =>
  values.map(value => [value, value + unit])

/** What is chosen out of a few. */
export const choices = {
  ent_type: {
    title: '请选择公司/个体类型',
    options: [
      [1, '政府机构'],
      [2, '国营企业'],
      [3, '私营企业'],
      [4, '外资企业'],
      [5, '个体工商户'],
      [6, '其他组织'],
      [7, '事业单位'],
      [8, '业主委员会'],
    ],
  },
  discount: { title: '请选择打折比例', options: rates([8, 9, 9.5], '折'), unit: '折' },
  free_coupon_rate: { title: '请选择免费券打折比例', options: rates([0, 5, 10, 15], '%'), unit: '%' },
  card_type: {
    title: '请选择结算账户',
    options: [
      [0, '对公账户'],
      [1, '对私法人账户'],
      [2, '对私非法人账户'],
    ],
  },
} satisfies Partial<Record<keyof Paper, Choice>>

export type ChoiceName = keyof typeof choices

/** Keeps its own shop and takes the money in person: a firm's account isn't for them. */
export const soleTrader = 5

export function choiceText(name: ChoiceName, value: number | '') {
  const { title, options, unit = '' }: Choice = choices[name]
  if (value === '') return
  return options.find(([option]) => option === value)?.[1] ?? (unit ? value + unit : title)
}
