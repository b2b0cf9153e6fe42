import type { Address, AddressDraft } from '@/api/address'
import { call, isLost, ok, type Reply } from '@/platform/request'
import { rowsOf } from '@/ui/lists/paged'

/** What a page offers that opens the address pages: they hand their results down to it. */
export interface AddressHost {
  /** Takes the address that was picked; looks again at the one that it shows when none was. */
  loadData(id?: number, chosen?: Address): unknown
  /** Saves what the form holds. The form stays open when this gives nothing. */
  refreshList(address: AddressDraft, type: string): Promise<unknown>
}

/** One out of the user's book, wherever it stands there. */
export async function findAddress(id: number): Promise<Reply<Address>> {
  let latest: number | undefined
  for (let page = 1; ; page++) {
    const reply = await call('GET /corvex/address/getaddress', { page })
    if (reply.code !== 1) return reply
    const rows = rowsOf(reply.data)
    const address = rows.find(address => address.id === id)
    if (address) return { ...reply, data: address }
    // Some servers have one page to give, whatever they are asked for, and name no last one.
    if (!rows.length || rows[0]!.id === latest || page >= reply.data.last_page)
      return { ...reply, code: 0, msg: '没有找到这个地址', data: null }
    latest = rows[0]!.id
  }
}

/** The answer to a new address got lost, which may stand in the book all the same. */
let isUnsure = false

/** The newest ones say the same as the draft, if it has arrived. */
async function findArrived(draft: AddressDraft) {
  const book = await call('GET /corvex/address/getaddress', { page: 1 })
  if (book.code !== 1) return
  isUnsure = false
  const parts = ['name', 'mobile', 'city', 'district', 'address'] as const
  return rowsOf(book.data).find(address => parts.every(part => address[part] === draft[part]))
}

/** The address as it stands in the book now; nothing when it was refused. */
export async function saveAddress(data: AddressDraft): Promise<Address | undefined> {
  const known = isUnsure && !data.id && (await findArrived(data))
  // It may be meant to be the default one by now.
  if (known) return saveAddress({ ...data, id: known.id })
  const reply = await call('POST /corvex/address/address', { data, type: data.id ? 'edit' : 'add' })
  isUnsure = !data.id && isLost(reply)
  const arrived = isUnsure && (await findArrived(data))
  if (arrived) return arrived
  if (!ok(reply)) return
  // The server may say no more than that it was saved.
  return reply.data?.id ? reply.data : (data as Address)
}
