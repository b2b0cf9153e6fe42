import type { Lengths } from '@/api/common'

/** Lengths as the browser takes them: the app measures in rem, of which one is 100 rpx. */
export const inRem = (value: string | number = '') =>
  String(value).replace(/(\d+(?:\.\d+)?)rpx/g, (_, number: string) => `${Number(number) / 100}rem`)

export const boxStyle = (style: Lengths = {}) =>
  Object.fromEntries(Object.entries(style).map(([name, value]) => [name, inRem(value)]))

/** A grid of as many columns as the module asks for. */
export const columns = ({ colthree }: Lengths = {}, otherwise = 1) => ({
  gridTemplateColumns: `repeat(${Math.min(6, Math.max(1, Number(colthree) || otherwise))}, minmax(0, 1fr))`,
})
