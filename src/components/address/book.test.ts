import { expect, test, vi } from 'vitest'
import type { AddressDraft } from '@/api/address'
import { saveAddress } from './book'
import { draftOf } from './draft'

const book: AddressDraft[] = []
const network: string[] = []

vi.mock('@/platform/request', async original => ({
  ...(await original<object>()),
  async call(endpoint: string, { data }: { data: AddressDraft }) {
    const fate = network.shift()
    if (fate === 'down') return { status: 0, msg: '', told: true }
    const isSaved = endpoint.startsWith('POST')
    const known = isSaved && book.find(({ id }) => id === data.id)
    if (known) Object.assign(known, data)
    else if (isSaved) book.unshift({ ...data, id: book.length + 1 })
    if (fate === 'lost') return { status: 0, msg: '', told: true }
    return { code: 1, status: 200, data: isSaved ? known || book[0] : { data: book } }
  },
}))

test('an address stands in the book once, however many answers get lost', async () => {
  const draft = draftOf({ name: '苏念', mobile: '13700000000', city: '杭州市', address: '文三路478号' })
  network.push('lost', 'down')
  expect(await saveAddress(draft)).toBeUndefined()
  expect(await saveAddress({ ...draft, default: 1 })).toMatchObject({ id: 1, default: 1 })
  // Somebody who wants a second one has it.
  expect(await saveAddress(draft)).toMatchObject({ id: 2 })
})
