import Big from 'big.js'
import type { World } from '..'
import type { WarehouseFrame } from '../../../src/api/frames'
import type { Dividend } from '../../../src/api/stores'
import { refuse } from '../../outcome'
import { channelNumber, channels } from '../money/channels'
import { book } from '../money/ledger'
import type { Person } from '../people/people'
import { hasSeen, see } from '../seen'
import { merchantOf } from './merchants'
import { storeById } from './stores'

// The platform shares its takings with the stores.

const storeOf = (world: World, owner: number) => storeById(world, merchantOf(world, owner)?.id ?? 0)

export function shareWith(world: World, user: number, amount: string, pay_type: number) {
  if (!storeOf(world, user)) refuse('这位用户没有数店')
  const account = channels[pay_type] ?? refuse('没有这种打款方式')
  book(world, { user, account, amount: Big(amount).round(2), kind: 'dividend', title: '数店共享分红' })
}

/** What an owner hears of next. */
export function tellDividend(world: World, { id, avatar, nickname }: Person): WarehouseFrame | undefined {
  const dividend = world.ledger.find(
    entry => entry.user === id && entry.kind === 'dividend' && !hasSeen(world, id, `dividend ${entry.id}`),
  )
  if (!dividend) return
  see(world, id, `dividend ${dividend.id}`)
  return {
    type: '_shop_warehouse',
    money: Big(dividend.amount).toFixed(2),
    avatar,
    nickname,
    pay_type: channelNumber(dividend.account),
    desc: dividend.title,
    createtime: dividend.createtime,
  }
}

/** Who got how much, the latest first. */
export const dividends = (world: World): Dividend[] =>
  world.ledger
    .filter(({ kind }) => kind === 'dividend')
    .sort((a, b) => b.createtime - a.createtime)
    .map(({ user, amount }) => {
      const { avatar, shopname } = storeOf(world, user)!
      return { shop: { avatar, shopname }, money: Big(amount).toFixed(2) }
    })
