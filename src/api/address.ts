import type { Flag, Paged } from '.'

/** A shipping address. */
export interface Address {
  id: number
  name: string
  mobile: string
  /** Servers may send it as a text. */
  default: Flag | `${Flag}`
  country: string
  province: string
  city: string
  district: string
  province_id: number
  city_id: number
  area_id: number
  /** The names of the regions in one. */
  formatted_address: string
  /** Street, building and door. */
  address: string
  /** A place that stands before the street. */
  address_name: string
  address_full: string
  citycode: string
  adcode: string
  location: string
}

/** An address as it is typed: before it is in the book it has no id. */
export type AddressDraft = Omit<Address, 'id'> & { id?: number }

export interface AddressApi {
  'GET /corvex/address/getaddress': { send: { page: number }; data: Paged<Address> }
  'POST /corvex/address/address': { send: { data: AddressDraft; type: 'add' | 'edit' }; data: Address }
  'POST /corvex/address/deladdress': { send: { id: number }; data: null }
}
