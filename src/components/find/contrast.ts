import { ink } from '@/palette'

/** What can be read on a colour, which is given as six digits. */
export function inkOn(colour: string) {
  const [red = 0, green = 0, blue = 0] = (colour.match(/[\da-f]{2}/gi) ?? []).map(pair => parseInt(pair, 16))
  return 0.3 * red + 0.59 * green + 0.11 * blue > 170 ? ink : '#ffffff'
}
