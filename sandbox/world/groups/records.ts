import type { World } from '..'
import type * as api from '../../../src/api/groups'
import { cheapest, type Goods, goodsById } from '../goods/goods'
import { isFavourite } from '../goods/interests'
import { goodsRecord } from '../goods/showcase'
import { personById } from '../people/people'
import { groupCard, groupPrice, ladderPrice, offerOf } from './offers'
import { joinable, membersOf, missingIn, openTeams, type Team } from './teams'

// Group buys as the app gets them.

/** Where whoever began it has left, the next one leads. */
const leaderOf = (world: World, team: Team) => {
  const { user, avatar } = (membersOf(world, team)[0] ?? team.members[0])!
  const person = personById(world, user)
  return { nickname: person?.nickname ?? '拼友', avatar: person?.avatar ?? avatar }
}

const openTeam = (world: World, team: Team): api.OpenTeam => ({
  id: team.id,
  user: leaderOf(world, team),
  is_ladder: team.ladder ? 1 : 0,
  groups_num: missingIn(world, team),
  validitytime: team.validitytime,
  ladder_id: team.ladder?.id ?? 0,
})

const mostTeams = 10

/** With the team that somebody was invited to, if it can still be joined. */
export function groupGoods(world: World, goods: Goods, wanted: number, visitor?: number): api.GroupGoods {
  const offer = offerOf(goods.id)!
  const teams = openTeams(world, goods.id, visitor)
  const choice = joinable(world, wanted, goods.id, visitor)
  return {
    ...goodsRecord(world, goods, visitor),
    ...groupCard(goods, cheapest(goods)),
    description: '拼团更划算，邀请好友一起买',
    follow:
      visitor !== undefined && isFavourite(world, { user: visitor, type: 'groups', goods_id: goods.id }),
    people_num: offer.people_num,
    is_alone: offer.alone ? 1 : 0,
    purchase_limit: offer.limit,
    sku: goods.skus.map(({ id, price, difference, thumbnail, stock }) => ({
      id,
      difference,
      thumbnail,
      stock,
      price: groupPrice({ price }),
      market_price: price,
    })),
    groups: {
      type: choice ? 2 : 1,
      number: teams.reduce((sum, team) => sum + membersOf(world, team).length, 0),
      list: teams.slice(0, mostTeams).map(team => openTeam(world, team)),
      ladder: offer.ladder,
      choiceList: choice ? openTeam(world, choice) : null,
    },
  }
}

export function teamRecord(world: World, team: Team): api.GroupTeam {
  const members = membersOf(world, team)
  const goods = goodsById(world, team.goods_id)!
  const bought = world.orders.find(({ id }) => members[0]?.order === id)?.rows[0]
  const sku = goods.skus.find(({ id }) => id === bought?.sku_id) ?? cheapest(goods)
  const price = groupPrice(sku)
  return {
    id: team.id,
    user_id: members[0]?.user ?? 0,
    user: leaderOf(world, team),
    people_num: team.people_num,
    group_type: team.ladder ? 'ladder' : 'group',
    // Nobody is left to join.
    state: members.length ? team.state : 'fail',
    validitytime: team.validitytime,
    team: members.map(({ id, user, avatar }) => ({
      id,
      user_id: user,
      avatar,
      user: { avatar: personById(world, user)?.avatar ?? '' },
    })),
    orderGoods: {
      goods_id: goods.id,
      image: sku.thumbnail,
      title: goods.title,
      description: '就差你了，一起拼更划算',
      group_price: team.ladder ? ladderPrice(price, team.ladder) : price,
      market_price: sku.price,
      difference: sku.difference.join(' '),
    },
  }
}
