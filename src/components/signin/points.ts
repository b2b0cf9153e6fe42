import type { SigninData } from '@/api/signin'
import { chinaDay } from '@/platform/today'

/** The steps of a row of sign-ins, and what each brings. */
export function stepsOf({ signinscore: scores }: Partial<Pick<SigninData, 'signinscore'>> = {}) {
  const days = ['s1', 's2', 's3', 's4', 's5', 's6', 's7'] as const
  return [
    ...days.map((day, index) => ({ title: `${index + 1}天`, desc: `+${scores?.[day] ?? index + 1}` })),
    { title: '7天+', desc: `+${scores?.sn ?? 7}`, circle: 'i-fluent-emoji-flat-trophy' },
  ]
}

/** What the last day of a row has brought. */
export const pointsFor = ({ successions, signinscore }: Pick<SigninData, 'successions' | 'signinscore'>) =>
  signinscore[`s${successions}` as 's1'] ?? signinscore.sn

/** Days come with leading zeros or without. */
export const dayOf = (date: string) =>
  date
    .split('-')
    .map(part => part.padStart(2, '0'))
    .join('-')

export const marksOf = (list: SigninData['list'] = []) =>
  Object.fromEntries(list.map(({ createtime }) => [chinaDay(createtime * 1000), '已签']))
