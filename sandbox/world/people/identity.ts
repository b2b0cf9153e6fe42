import type { World } from '..'
import { refuse } from '../../outcome'
import { dateText, now } from '../clock'

export const isIdNumber = (value: unknown) => /^\d{17}[\dX]$/i.test(String(value))

/** Spirits are only for grown-ups. The number tells the birthday; whether there is such a day, nobody asks. */
export function checkAge(world: World, { name, id_card = '' }: { name?: string; id_card?: string }) {
  if (!name || !id_card) refuse('请填写姓名和身份证号')
  if (!isIdNumber(id_card)) refuse('请正确填写身份证号')
  const today = Number(dateText(now(world)).replaceAll('-', ''))
  if (today - Number(id_card.slice(6, 14)) < 180_000) refuse('未满18周岁，不能购买该商品')
}
