import type { World } from '..'
import { day, nextId } from '../clock'
import { demo } from '../people/demo'
import type { Refund } from './refunds'

/** What was refunded before the world began had its case. */
export const seedRefunds = (world: World): Refund[] =>
  world.orders
    .filter(({ user, since }) => user === demo.member && since.refunded)
    .flatMap(({ id: order, user, rows, since }) =>
      rows.map(row => ({
        id: nextId(world),
        user,
        order,
        row: row.id,
        state: 'refunded',
        since: { asked: since.refunded! - day / 4, refunded: since.refunded },
        expressType: 0,
        type: 0,
        reason: 0,
        price: row.actual_payment,
        images: [],
        refund_content: '',
        refusal: '',
        parcel: { courier: '', number: '' },
        log: [],
      })),
    )
