import { money } from '@/corvex/money'
import { bcmul } from '@/corvex/sums'
import type { Paper, Recognised, Slot } from '@/api/registration'

/** 2019年03月08日 reads 20190308. */
const digits = (date?: string) => date?.replace(/[^\d/]/g, '').replaceAll('//', '/')

/** The text counts in units of ten thousand yuan, the form in yuan. */
function capital(text = '') {
  const [amount] = text.replaceAll(',', '').match(/\d+(\.\d+)?/) ?? []
  return amount && money(bcmul(amount, 10_000))
}

function validity(period?: string): Partial<Paper> {
  if (!period) return {}
  const [begin = '', end = ''] = period.replaceAll('.', '').split('-')
  return period.includes('长期')
    ? { legal_cert_begin_date: begin, legal_cert_validity_type: '1' }
    : { legal_cert_begin_date: begin, legal_cert_validity_type: '0', legal_cert_end_date: end }
}

/** Papers that the server can read, each with its kind there and with the fields that it fills in. */
const readers: Partial<Record<Slot, { type: 0 | 1 | 2; read: (says: Recognised) => Partial<Paper> }>> = {
  license_pic: {
    type: 2,
    read: says => ({
      license_code: says.creditCode,
      business_scope: says.businessScope,
      reg_name: says.companyName,
      reg_detail: says.businessAddress,
      reg_capital: capital(says.registeredCapital),
      license_begin_date: digits(says.RegistrationDate),
      found_date: digits(says.RegistrationDate),
    }),
  },
  legal_cert_front_pic: {
    type: 0,
    read: ({ face }) => ({
      legal_cert_no: face?.data?.idNumber,
      legal_name: face?.data?.name,
      legal_addr: face?.data?.address,
    }),
  },
  legal_cert_back_pic: { type: 0, read: ({ back }) => validity(back?.data?.validPeriod) },
  settle_cert_front_pic: { type: 0, read: ({ face }) => ({ cert_no: face?.data?.idNumber }) },
  settle_card_front_pic: { type: 1, read: ({ cardNumber }) => ({ card_no: cardNumber }) },
}

export const kindOf = (slot: Slot) => readers[slot]?.type

/** What a form takes from a paper. Where that says nothing, what is there stays. */
export const fieldsFrom = (slot: Slot, says: Recognised) =>
  Object.fromEntries(
    Object.entries(readers[slot]?.read(says) ?? {}).filter(([, value]) => value),
  ) as Partial<Paper>
