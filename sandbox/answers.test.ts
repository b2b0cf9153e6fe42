import { expect, test } from 'vitest'
import { answers } from './answers'
import { Outcome } from './outcome'
import { seedWorld, type World } from './world'
import { merchantOf } from './world/merchants/merchants'
import { goodsOf } from './world/merchants/storeGoods'
import { demo } from './world/people/demo'
import { personById } from './world/people/people'

/** What somebody asks who has a shop. */
function questionOf(world: World, id: number, send: object) {
  const person = personById(world, id)!
  const shop = merchantOf(world, id)!
  const asked = { world, send, token: '', origin: '', network: '', once() {} }
  return { ...asked, visitor: person, me: () => person, myShop: () => shop } as never
}

test('a question that lacks all of its fields is answered or refused, and breaks nothing', async () => {
  const question = questionOf(seedWorld(), demo.merchant, {})
  const broken = Object.entries(answers).flatMap(([name, answer]) => {
    try {
      answer(question)
      return []
    } catch (error) {
      return error instanceof Outcome ? [] : `${name}: ${String(error)}`
    }
  })
  expect(broken).toEqual([])
})

interface Owned {
  id?: number
  user?: number
  from?: unknown
  to?: unknown
}
const isOf =
  (person: number) =>
  ({ user, from, to }: Owned) =>
    [user, from, to].includes(person)

test('who asks with the numbers of somebody else’s records sees none of them, and changes none', () => {
  const world = seedWorld()
  const stranger = world.merchants.at(-1)!.owner
  const records = (): Owned[] => {
    const { addresses, messages, notices, orders, payments, refunds, sales, withdrawals } = world
    return [addresses, messages, notices, orders, payments, refunds, sales, withdrawals].flat()
  }
  const shop = merchantOf(world, demo.merchant)!
  const own = () => [...records().filter(isOf(demo.member)), ...goodsOf(world, shop.id)]
  const before = structuredClone(own())
  const others = [...records(), ...world.ledger].filter(record => !isOf(stranger)(record))
  const secrets = new Set(others.map(({ id }) => String(id)))
  const isTold = (answer: unknown) =>
    [...JSON.stringify(answer ?? '').matchAll(/id":(\d+)/g)].some(([, id]) => secrets.has(id!))

  const telling = Object.entries(answers).filter(([endpoint, answer]) => {
    let isNumbered = false
    return before.some((record, index) => {
      // Where no number is asked for, one question tells all.
      if (index && !isNumbered) return false
      const { id } = record
      const fields: Record<string, unknown> = {
        order_type: 'goods',
        type: 'wechat',
        data: { id, name: '大海', mobile: '13800000004', city: '杭州市', address: '江南大道' },
      }
      const send = new Proxy(fields, {
        get(_, name: string) {
          if (!/(id|no|sn)$/.test(name)) return fields[name]
          isNumbered = true
          const number = !name.endsWith('id') && 'order_no' in record ? record.order_no : id
          return endpoint.startsWith('GET') ? String(number) : number
        },
      })
      try {
        return isTold(answer(questionOf(world, stranger, send)))
      } catch {
        return false
      }
    })
  })
  expect(telling.map(([endpoint]) => endpoint)).toEqual([])
  expect(own()).toEqual(before)
})
