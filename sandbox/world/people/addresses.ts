import type { World } from '..'
import type { Address, AddressDraft } from '../../../src/api/address'
import { blankAddress } from '../../../src/components/address/draft'
import { refuse } from '../../outcome'
import { nextId } from '../clock'
import { isMobile } from '../../../src/ui/forms/rules'

export interface OwnedAddress extends Address {
  user: number
}

export const addressesOf = (world: World, user: number) =>
  world.addresses.filter(address => address.user === user)

/** Where a parcel goes: the chosen address, else the default one. */
export const shippingAddress = (world: World, user: number, id?: number) =>
  addressesOf(world, user).find(address => (id ? address.id === id : address.default))

export function saveAddress(world: World, user: number, draft?: AddressDraft): Address {
  if (!draft) return refuse('请填写完整的收货信息')
  const book = addressesOf(world, user)
  const old = draft.id ? book.find(address => address.id === draft.id) : undefined
  if (draft.id && !old) refuse('地址不存在')
  if (Object.values(draft).some(part => part && (typeof part === 'object' || String(part).length > 200)))
    refuse('收货信息太长')
  if (!draft.name || !draft.city || !draft.address) refuse('请填写完整的收货信息')
  if (!isMobile(draft.mobile)) refuse('手机号码不正确')
  const others = book.filter(address => address !== old)
  const saved: OwnedAddress = { ...blank, ...old, ...fieldsOf(draft), id: old?.id ?? nextId(world), user }
  saved.default = Number(draft.default) || !others.length ? 1 : 0
  if (saved.default) for (const address of others) address.default = 0
  else keepDefault(others)
  world.addresses = old
    ? world.addresses.map(address => (address === old ? saved : address))
    : [saved, ...world.addresses]
  return saved
}

export function removeAddress(world: World, user: number, id: number) {
  const gone = addressesOf(world, user).find(address => address.id === id) ?? refuse('地址不存在')
  world.addresses = world.addresses.filter(address => address !== gone)
  keepDefault(addressesOf(world, user))
}

/** Whoever has addresses has a default one. */
function keepDefault(addresses: Address[]) {
  const [next] = addresses
  if (next && !addresses.some(address => Number(address.default))) next.default = 1
}

export const blank = { ...blankAddress, country: '中国' }

/** What an address consists of, out of all that was sent. */
const fieldsOf = (draft: AddressDraft) =>
  Object.fromEntries(Object.entries(draft).filter(([name]) => Object.hasOwn(blank, name)))
