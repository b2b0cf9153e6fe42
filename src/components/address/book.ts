import type { Address, AddressDraft } from '@/api/address'
import { call, ok } from '@/platform/request'

/** What a page offers that opens the address pages: they hand their results down to it. */
export interface AddressHost {
  /** Takes the address that was picked; looks again at the one that it shows when none was. */
  loadData(id?: number, chosen?: Address): unknown
  /** Saves what the form holds. The form stays open when this gives nothing. */
  refreshList(address: AddressDraft, type: string): Promise<unknown>
}

/** The address as it stands in the book now; nothing when it was refused. */
export async function saveAddress(data: AddressDraft): Promise<Address | undefined> {
  const reply = await call('POST /corvex/address/address', { data, type: data.id ? 'edit' : 'add' })
  return ok(reply) ? reply.data : undefined
}
