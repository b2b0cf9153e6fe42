import type { Flag, Send } from '@/api'
import type { BillOrder, Bills, BillType } from '@/api/bills'
import type { Link } from '@/pages'
import type { Reply } from '@/platform/request'
import { phone } from './phone'
import { power } from './power'

/** An amount to choose. */
export interface BillChoice {
  id: string
  /** What arrives. */ amount: string
  /** What is to pay for it. */ price: string
  /** What the gift card pays, or would. */ saving: string
}

export interface BillOffer {
  choices: BillChoice[]
  /** As HTML. */ rules: string
}

export interface Place {
  area: string
  city: string
}

/** All in which the bills of one kind differ from those of another. */
export interface BillKind<Type extends BillType = BillType> {
  /** How its page looks from above. */
  head: { title: string; text: string; icon: string; colour: string; place: 'phone_bill' | 'power' }
  /** Of its gift card. */ card: Bills[Type]['card']
  news: 'GET /index/getMobileAd' | 'GET /index/getpowerAd'
  /** Where they are listed, and what its gift card has paid. */ orders: Link
  log: Link
  /** What is typed in. */ field: { label: string; placeholder: string; kind: 'mobile' | 'number' }
  /** It is also asked where the company is. */ placed?: boolean
  /** What is wrong with an account that was typed in, or missing beside it. */
  lack: (account: string, place: Place, isChosen: boolean) => string
  /** What the button shows where the card pays nothing, or no amount is chosen. */ plain: 'amount' | 'price'
  /** For how long the notice before an order has to be read. */
  seconds: number
  notice: string[]
  /** `type` 1 asks for what is to pay with the gift card. */
  ask: (type: Flag) => Promise<Reply<BillOffer>>
  /** What to `call` for an order. */
  order: (
    account: string,
    choice: BillChoice,
    place: Place,
  ) => [endpoint: Bills[Type]['order'], send: Send<Bills[Type]['order']>]
  /** How the list of orders names them. */ name: string
  /** What that list is asked with: phone bills go by no number. */ listed: Bills[Type]['listed']
  /** What a paid order has come to. In all other states it has failed. */ states: Record<number, string>
  /** The one of them in which only a part has arrived. */ part?: 3
  /** What an order has brought besides, or will: by its name. */
  bonuses: (order: BillOrder) => Record<string, string>
}

export const billKinds: { [Type in BillType]: BillKind<Type> } = { mobile: phone, power }
