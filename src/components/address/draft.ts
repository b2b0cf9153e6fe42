import type { AddressDraft } from '@/api/address'

/** An address of which nothing is known. */
export const blankAddress: AddressDraft = {
  name: '',
  mobile: '',
  default: 0,
  country: '',
  province: '',
  city: '',
  district: '',
  province_id: 0,
  city_id: 0,
  area_id: 0,
  formatted_address: '',
  address: '',
  address_name: '',
  address_full: '',
  citycode: '',
  adcode: '',
  location: '',
}

/** An address as the form edits it: the name of a place and its street are one text, and are kept as one. */
export function draftOf(address: Partial<AddressDraft> = {}): AddressDraft {
  const draft = { ...blankAddress, ...address }
  return {
    ...draft,
    default: Number(draft.default) === 1 ? 1 : 0,
    address: draft.address_name + draft.address,
    address_name: '',
  }
}

/** The first thing that is missing or wrong. */
export const faultIn = ({ name, mobile, city, address }: AddressDraft) =>
  (!name.trim() && '请填写收货人姓名') ||
  (!/^1\d{10}$/.test(mobile) && '请输入正确的手机号码') ||
  (!city && '请选择地区') ||
  (!address.trim() && '请填写详细信息')
