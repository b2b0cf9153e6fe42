import type { Paper, SentPaper, Slot, StoredPaper } from '@/api/registration'
import { rateOf } from '@/components/console/rates'
import { parseList } from '@/platform/url'

/** With a business licence, and without one. */
export type Kind = 'company' | 'personal'

const slots: Slot[] = [
  'store_header_pic',
  'store_cashier_desk_pic',
  'store_indoor_pic',
  'online_company_pic',
  'online_company_area_pic',
  'license_pic',
  'legal_cert_front_pic',
  'legal_cert_back_pic',
  'reg_acct_pic',
  'settle_card_front_pic',
  'settle_cert_front_pic',
  'settle_cert_back_pic',
  'auth_enturst_pic',
]

const texts = `id_number agentid reg_name short_name bio ent_type discount common_coupon_rate free_coupon_rate
  contact_mobile_no contact_email prov_id area_id district_id detail_addr mcc_id license_code license_begin_date
  license_end_date found_date reg_prov_id reg_area_id reg_district_id reg_detail reg_capital business_scope legal_name
  legal_cert_no legal_cert_validity_type legal_cert_begin_date legal_cert_end_date legal_addr card_name card_no
  open_licence_no mp bank_code branch_code bank_prov_id bank_area_id cert_no`

const more = {
  company: 'receipt_name contact_name service_phone legal_mobile_no',
  personal: 'cert_begin_date cert_end_date',
}

const empty = (names: string) => Object.fromEntries(names.split(/\s+/).map(name => [name, '']))

export const emptyRow = () => ({ title: '', image: '' })

/** What the server is told where nobody is asked. */
const fixed = {
  busi_type: '1',
  license_validity_type: '1',
  legal_cert_type: '00',
  cert_type: '00',
  scene_type: 'ALL',
}

/** Somewhere near the capital, until a place is picked. */
const nowhere = { lng: 116.2317, lat: 39.5427 }

/** Has a place been picked? Servers give its numbers as texts. */
export const isPlaced = ({ lng, lat }: Pick<Paper, 'lng' | 'lat'>) =>
  Boolean(Number(lng)) && (Number(lng) !== nowhere.lng || Number(lat) !== nowhere.lat)

export const blankPaper = (kind: Kind): Paper =>
  ({
    ...empty(`${texts} ${more[kind]}`),
    ...Object.fromEntries(slots.flatMap(slot => [slot, `${slot}_image`]).map(name => [name, ''])),
    ...fixed,
    ...(kind === 'personal' && { model: 1, cert_validity_type: 1 }),
    shop_type: 1,
    ...nowhere,
    card_type: kind === 'company' ? 0 : 2,
    environment_pic: [],
    goods_service: [emptyRow()],
  }) as unknown as Paper

/** As it is sent. Whoever is paid in person shows the papers that the owner has shown already. */
export function sentPaper(paper: Paper, kind: Kind): SentPaper {
  const { discount, goods_service, environment_pic, card_type } = paper
  const rate = rateOf(discount)
  const ownCard = {
    cert_no: paper.legal_cert_no,
    settle_cert_front_pic_image: paper.legal_cert_front_pic_image,
    settle_cert_front_pic: paper.legal_cert_front_pic,
    settle_cert_back_pic_image: paper.legal_cert_back_pic_image,
    settle_cert_back_pic: paper.legal_cert_back_pic,
  }
  const ownNumber = {
    cert_no: paper.legal_cert_no,
    cert_begin_date: paper.legal_cert_begin_date,
    cert_end_date: paper.legal_cert_end_date,
  }
  return {
    ...paper,
    ...(card_type === 1 && ownCard),
    ...(card_type === 2 && kind === 'personal' && ownNumber),
    goods_service: JSON.stringify(goods_service),
    environment_pic: environment_pic.join(','),
    discount: rate,
  }
}

/** What was refused, as the form edits it. A rate of nothing has to be chosen again. */
export function readPaper(stored: StoredPaper, kind: Kind): Paper {
  const blank = blankPaper(kind)
  const known = Object.entries(stored).filter(([name]) => name in blank)
  const goods = parseList<Paper['goods_service'][number]>(stored.goods_service)
  const { lng, lat, agentid, discount, cate_id } = stored.auth
  return {
    ...blank,
    ...(Object.fromEntries(known) as Partial<Paper>),
    ...{ lng, lat, agentid, mcc_id: cate_id || '' },
    shop_type: Number(stored.shop_type) === 2 ? 2 : 1,
    ent_type: Number(stored.ent_type) || '',
    // A firm's account is none for a person, who may have registered as a firm before.
    card_type: (Number(stored.card_type) || blank.card_type) as Paper['card_type'],
    discount: discount ? (100 - discount) / 10 : '',
    free_coupon_rate: Number(stored.free_coupon_rate) || '',
    // It may have been filed without a licence.
    ...(kind === 'company' && { receipt_name: stored.receipt_name || stored.short_name }),
    environment_pic: (stored.environment_pic || '').split(',').filter(Boolean),
    goods_service: goods.length ? goods : [emptyRow()],
  }
}
