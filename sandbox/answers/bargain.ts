import Big from 'big.js'
import type { BargainApi, Campaign, GainRecord, SharedPacket } from '../../src/api/bargain'
import { refuse } from '../outcome'
import type { Answers, Question } from '../question'
import type { World } from '../world'
import { channelNumber } from '../world/money/channels'
import type { Entry } from '../world/money/ledger'
import { gains, gainTitles, grab, offer, ownerOf, storeOf } from '../world/partners/packets'
import type { Person } from '../world/people/people'
import { shown } from '../world/site/news'
import { sumOf } from '../world/money/sums'

const campaigns: Campaign[] = ['/bargain', '/bargain_goods']

/** What somebody got, by the number that the app knows its kind by. */
const types: Partial<Record<Entry['kind'], number>> = { redis: 2, subsidy: 3, mobile: 4, mobile_pid: 5 }

const record = (world: World, { user, kind, account, amount, createtime }: Entry): GainRecord => ({
  ...shown(world, user),
  createtime,
  type: types[kind] ?? 0,
  pay_type: channelNumber(account),
  bargain_price: Big(amount).toFixed(2),
  redpacket: Big(amount).toFixed(2),
})

const latest = (records: GainRecord[]) => records.sort((a, b) => b.createtime - a.createtime).slice(0, 30)

const grabbed = (world: World) =>
  campaigns
    .flatMap(campaign => gains(world, campaign))
    .filter(({ title }) => title === gainTitles.friend)
    .map(gain => record(world, gain))

/** A packet, and who had a part of it. */
function packetOf(world: World, campaign: Campaign, owner: Person, code: string) {
  const { id, avatar, nickname } = owner
  const all = gains(world, campaign, code)
  const shareOrder: SharedPacket = {
    shareCode: code,
    price: offer,
    bargain_price: sumOf(all.filter(({ user }) => user === id)).toFixed(2),
    user_id: id,
    user: { id, avatar, nickname },
    shop_id: storeOf(world, id),
  }
  const parts = all.filter(({ user }) => user !== id)
  return { shareOrder, parts, records: latest(parts.map(part => record(world, part))) }
}

/** The same questions in each campaign. */
const count =
  (campaign: Campaign) =>
  ({ world }: Pick<Question, 'world'>) => ({
    count: new Set(gains(world, campaign).map(({ user }) => user)).size,
  })

type Asked = Pick<Question, 'world' | 'me'> & { send: { share_code: string } }

const detail =
  (campaign: Campaign) =>
  ({ world, me, send }: Asked) => {
    const { id } = me()
    const { parts, ...packet } = packetOf(world, campaign, ownerOf(world, send.share_code), send.share_code)
    return { ...packet, isGet: parts.some(({ user }) => user === id) }
  }

const take =
  (campaign: Campaign) =>
  ({ world, me, send }: Asked) => ({
    money: Big(grab(world, campaign, me(), send.share_code).amount).toFixed(2),
  })

export const bargainAnswers: Answers<BargainApi> = {
  'GET /bargain/redCount': count('/bargain'),
  'GET /bargain_goods/redCount': count('/bargain_goods'),

  'POST /bargain/redpacket': ({ world, me }) => {
    const owner = me()
    if (owner.level_id <= 2) refuse('开通会员后，才有可以分享的红包')
    const { shareOrder, records } = packetOf(world, '/bargain', owner, owner.linkCodes.packet)
    return { shareOrder, records }
  },

  'POST /bargain/detail': detail('/bargain'),
  'POST /bargain_goods/detail': detail('/bargain_goods'),
  'POST /bargain/bargain': take('/bargain'),
  'POST /bargain_goods/bargain': take('/bargain_goods'),

  'GET /bargain/list': ({ world }) => ({ records: latest(grabbed(world)) }),

  'GET /bargain/list3': ({ world }) => {
    const subsidised = world.ledger.filter(
      ({ kind, account, amount }) =>
        kind.startsWith('mobile') ||
        (kind === 'subsidy' && account === 'subsidy_score_money' && Number(amount) > 0),
    )
    const partners = world.relations
      .filter(({ kind }) => kind === 'invited')
      .map(({ to, createtime }): GainRecord => ({
        ...shown(world, to),
        createtime,
        type: 1,
        pay_type: 0,
        bargain_price: '0.00',
        redpacket: '0.00',
      }))
    return {
      records: latest([...grabbed(world), ...subsidised.map(gain => record(world, gain)), ...partners]),
    }
  },
}
