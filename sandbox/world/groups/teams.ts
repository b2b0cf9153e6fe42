import type { World } from '..'
import type { GroupTeam, GroupType, Ladder } from '../../../src/api/groups'
import { refuse } from '../../outcome'
import { tell } from '../chat/notices'
import { day, nextId, now } from '../clock'
import { book } from '../money/ledger'
import { move, type Order, orderOf } from '../orders/orders'
import { randomNumber } from '../random'
import type { Counters } from '../statistics'
import { offerOf } from './offers'

/** What is bought in which way. */
export interface GroupSubject {
  type: GroupType
  /** How many it takes. */
  people_num: number
  ladder?: Ladder
  /** The team that the buyer wants to join; 0 begins a new one. */
  groups_id: number
}

/** People who buy the same goods together. */
export interface Team {
  id: number
  group_no: string
  goods_id: number
  people_num: number
  ladder?: Ladder
  state: GroupTeam['state']
  /** Until then it has to be full. */
  validitytime: number
  /** Whoever began it comes first. */
  members: Member[]
}

interface Member {
  id: number
  /** 0 for somebody without an account, who brings a picture. */
  user: number
  avatar: string
  /** 0 for those who were there when the world began. */
  order: number
}

/** How long a team may take to fill. */
const patience = day

/** Whoever takes back their order has left the team, as long as it is open. */
export const membersOf = (world: World, { members, state }: Team) =>
  members.filter(
    ({ order }) => state !== 'start' || !world.orders.some(({ id, since }) => id === order && since.refunded),
  )

export const missingIn = (world: World, team: Team) => team.people_num - membersOf(world, team).length

const isOpen = (world: World, team: Team) =>
  team.state === 'start' && team.validitytime > now(world) && membersOf(world, team).length > 0

/** Teams that somebody can join, the fullest first. */
export const openTeams = (world: World, goods_id: number, user?: number) =>
  world.teams
    .filter(team => team.goods_id === goods_id && isOpen(world, team))
    .filter(team => !membersOf(world, team).some(member => member.user === user))
    .sort((a, b) => missingIn(world, a) - missingIn(world, b) || a.validitytime - b.validitytime)

export const joinable = (world: World, id: number, goods_id: number, user?: number) =>
  openTeams(world, goods_id, user).find(team => team.id === id)

export const teamOf = (world: World, order: Order) =>
  world.teams.find(({ members }) => members.some(member => member.order === order.id))

/** An order has been paid for. Where the team that it was for has filled up meanwhile, it begins a new one. */
export function takePlace(world: World, order: Order<'groups'>) {
  const { about, user, rows } = order
  if (about.type === 'alone') return
  move(world, order, 'gathering')
  const wanted = joinable(world, about.groups_id, rows[0]!.goods_id, user)
  if (about.groups_id && !wanted)
    tell(
      world,
      user,
      'order',
      '已为您开新团',
      `您想参加的团已满员或已结束，快邀请好友一起拼“${order.title}”。`,
      {
        order: order.id,
      },
    )
  const team = wanted ?? begin(world, order)
  team.members.push({ id: nextId(world), user, avatar: '', order: order.id })
  if (missingIn(world, team) < 1) complete(world, team, 'success')
}

function begin(world: World, { about: { people_num, ladder }, rows }: Order<'groups'>) {
  const team: Team = {
    id: nextId(world),
    group_no: randomNumber('PT'),
    goods_id: rows[0]!.goods_id,
    people_num,
    ladder,
    state: 'start',
    validitytime: now(world) + patience,
    members: [],
  }
  world.teams.push(team)
  return team
}

const end = (world: World, team: Team, state: Team['state']) =>
  Object.assign(team, { members: membersOf(world, team), state })

/** The orders that wait for the team. */
const waiting = (world: World, team: Team) =>
  world.orders.filter(
    ({ id, state }) => state === 'gathering' && team.members.some(member => member.order === id),
  )

/** Now the shop can send. */
function complete(world: World, team: Team, state: 'success' | 'auto') {
  end(world, team, state)
  for (const order of waiting(world, team)) {
    move(world, order, 'paid', order.since.paid)
    tell(world, order.user, 'order', '拼团成功', `您参与的“${order.title}”已成团，等待卖家发货。`, {
      order: order.id,
    })
  }
}

/** Too few came: everybody gets their money back to their balance. */
function runOut(world: World, team: Team) {
  end(world, team, 'fail')
  for (const order of waiting(world, team)) {
    const { id, user, title, pay, order_no: ref } = order
    move(world, order, 'refunded', team.validitytime)
    if (Number(pay.price))
      book(world, {
        user,
        account: 'money',
        amount: pay.price,
        kind: 'order',
        title: '拼团未成功，退回余额',
        ref,
      })
    tell(
      world,
      user,
      'order',
      '拼团未成功',
      `您参与的“${title}”未能按时凑齐人数，货款已退回余额，在“我的 – 钱包”里。`,
      {
        order: id,
      },
    )
  }
}

/** Teams that began with the world, and that nobody has joined since, try anew each day. */
export function keepTeams(world: World) {
  for (const team of world.teams) {
    if (team.state !== 'start' || team.validitytime > now(world)) continue
    if (team.members.some(({ order }) => order)) runOut(world, team)
    else while (team.validitytime <= now(world)) team.validitytime += patience
  }
}

const openTeam = (world: World, id: number | null) =>
  world.teams.findLast(
    team => team.state === 'start' && (id ? team.id === id : team.members.some(({ order }) => order > 0)),
  ) ?? refuse('没有正在进行的拼团')

/** Passers-by take the seats that are left. */
export function fillTeam(world: World, id: number | null) {
  const team = openTeam(world, id)
  const faces = ['cat-face', 'dog-face', 'panda', 'fox', 'koala']
  for (let seat = missingIn(world, team); seat > 0; seat--)
    team.members.push({
      id: nextId(world),
      user: 0,
      avatar: `/demo/face/${faces[seat % faces.length]}.svg`,
      order: 0,
    })
  complete(world, team, 'auto')
  return team
}

export function expireTeam(world: World, id: number | null) {
  const team = openTeam(world, id)
  team.validitytime = now(world)
  runOut(world, team)
  return team
}

export const groupOrderOf = (world: World, user: number, id: number | string) =>
  orderOf(world, user, id, 'groups') as Order<'groups'>

/** Those that still stand. */
const groupOrders = (world: World, user: number) =>
  world.orders
    .filter((order): order is Order<'groups'> => order.type === 'groups' && order.user === user)
    .filter(({ state }) => state !== 'closed' && state !== 'refunded')

/** Refuses more than one person may buy of the goods in teams. */
export function checkLimit(world: World, user: number, goods_id: number, more = 1) {
  const limit = offerOf(goods_id)?.limit
  if (!limit) return
  const bought = groupOrders(world, user)
    .filter(({ about }) => about.type !== 'alone')
    .flatMap(({ rows }) => rows)
    .reduce((sum, row) => (row.goods_id === goods_id ? sum + row.number : sum), 0)
  if (bought + more > limit) refuse(`该商品每人限购${limit}件`, 3)
}

export const countGroups: Counters = (world, user) => ({
  order: { groups: groupOrders(world, user).length },
})
