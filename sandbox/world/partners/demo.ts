import type { World } from '..'
import type { Campaign } from '../../../src/api/bargain'
import { demo } from '../people/demo'
import { personById } from '../people/people'
import { gainTitles, partOf, refOf } from './packets'

/** Whose packets have been opened so far: by whom the member has brought along, and by the friends of others. */
const opened: [campaign: Campaign, owner: number][] = [
  ['/bargain', demo.member],
  ['/bargain_goods', demo.merchant],
]

/** Who has opened the red packets of friends. People of the demo world whom one can sign in as have yet to. */
export const seedGains = (world: World) =>
  opened.flatMap(([campaign, owner]) =>
    world.relations
      .filter(({ kind, from, to }) => kind === 'invited' && from === demo.member && to > 10)
      .flatMap(({ to: friend, createtime }, index) =>
        [friend, owner].map(user => ({
          user,
          createtime: createtime + index * 1013,
          account: index % 3 === 2 ? ('alipay' as const) : ('wechat' as const),
          amount: partOf(friend, owner),
          kind: 'redis' as const,
          title: user === owner ? gainTitles.owner : gainTitles.friend,
          ref: refOf(campaign, personById(world, owner)!.linkCodes.packet),
        })),
      ),
  )
