/*
 * Covers gift cards and the data scores that payments bring. Claiming a card goes through
 * claimCard, and the three card logs are one function, logOf, applied to different ledger
 * accounts. The score pages read dataRecords and add up the amounts per person or per place. The
 * daily page also sets those scores beside the money booked in the ledger. Sums leave as text with
 * two decimals.
 */
import Big from 'big.js'
import type { CardLog, GiftsApi } from '../../src/api/gifts'
import type { Paged } from '../../src/api'
import { granted } from '../outcome'
import { pagedAs, type Answers, type Question } from '../question'
import { timeText } from '../world/clock'
import { claimCard } from '../world/gifts/cards'
import { cityOf, type DataRecord, dataRecords } from '../world/gifts/data'
import { type Account, movements } from '../world/money/ledger'
import { inviteCode } from '../world/people/people'
import { sumOf } from '../world/money/sums'

const ways: Record<DataRecord['way'], string> = {
  wechat: '微信支付',
  alipay: '支付宝支付',
  red: '红包支付',
  points: '余额支付',
}

/**
 * Only 'online' and 'cps' have texts of their own; the remaining places, such as 'hotels' or
 * 'flower', share the offline one.
 */
const placeText = ({ place }: DataRecord) =>
  place === 'online' ? '线上数仓' : place === 'cps' ? 'KTZ应用' : '线下数店'

/** What has happened on a gift card. */
const logOf =
  (account: Account) =>
  ({ world, send, me }: Pick<Question, 'world' | 'me'> & { send: { page: number } }): Paged<CardLog> =>
    pagedAs(movements(world, me().id, account), send.page, ({ id, title: memo, createtime, amount }) => ({
      id,
      memo,
      createtime,
      money: Big(amount).toFixed(2),
    }))

export const giftsAnswers: Answers<GiftsApi> = {
  'POST /index/receivePrice': ({ world, send, me }) => {
    claimCard(world, me().id, Number(send.type))
    return granted(null, '领取成功')
  },
  'POST /corvex.user/mobileRechargeLog': logOf('mobile_recharge_price'),
  'POST /corvex.user/fuelUpLog': logOf('czb_price'),
  'POST /corvex.user/powerLog': logOf('power_price'),

  'GET /index/dataScoreInfo': ({ world, me }) => {
    const { id } = me()
    // Ids are compared here, whereas the public list shows people by invite code.
    const own = dataRecords(world).filter(({ user }) => user === id)
    // The total covers all of the person's records while the list stops at 50, so the rows shown
    // can add up to less.
    return {
      total: sumOf(own).toFixed(2),
      list: own.slice(0, 50).map(record => ({
        order_sn: record.number,
        createtime: timeText(record.createtime),
        pay_type_text: ways[record.way],
        data_score: record.amount,
        type_text: placeText(record),
        city: cityOf(world, id),
      })),
    }
  },

  'GET /index/dataSoreList': ({ world, me }) => {
    me()
    const all = dataRecords(world)
    // Adds up the records from any of the given places. With 2.00 from hotels, 1.50 from flower
    // and nothing else offline, the call with five places gives '3.50', and offlineData shows the
    // two parts singly. A new offline place has to be added in both spots to keep them in step.
    const at = (...places: DataRecord['place'][]) =>
      sumOf(all.filter(({ place }) => places.includes(place))).toFixed(2)
    // The totals use all records, though only the first 20 are listed.
    return {
      total: sumOf(all).toFixed(2),
      online: at('online'),
      cps: at('cps'),
      offline: at('hotels', 'flower', 'catering', 'convenienceStores', 'otherShop'),
      offlineData: {
        hotelsData: at('hotels'),
        flowerData: at('flower'),
        cateringData: at('catering'),
        convenienceStoresData: at('convenienceStores'),
        otherShopData: at('otherShop'),
      },
      list: all.slice(0, 20).map(record => ({
        city: cityOf(world, record.user),
        user_id: inviteCode(record.user),
        type_text: placeText(record),
        data_score: record.amount,
      })),
    }
  },

  'POST /corvex.user/dataDaily': ({ world, me }) => {
    const { id } = me()
    const all = dataRecords(world)
    // Serves both the asker's own total and the score in each row of allDataList.
    const of = (person: number) => all.filter(({ user }) => user === person)
    // Scores come from the data records, but prices come from ledger entries of kind 'data'. The
    // filter returns a new array, so sorting what is taken from it does not reorder the ledger.
    const earnings = world.ledger.filter(({ kind }) => kind === 'data')
    // allDataList has one row per person with a data record, in the order in which they first
    // appear, because the Set drops repeats. Someone with earnings but no record is not listed.
    return {
      myTotal: sumOf(of(id)).toFixed(2),
      allTotal: sumOf(all).toFixed(2),
      myDataList: earnings
        .filter(({ user }) => user === id)
        .sort((a, b) => b.createtime - a.createtime)
        .map(({ createtime, title, amount }) => ({
          createtime: timeText(createtime),
          type_texts: title,
          price: Big(amount).toFixed(2),
        })),
      allDataList: [...new Set(all.map(({ user }) => user))].map(user => ({
        invite_code: inviteCode(user),
        enteringDataScore: sumOf(of(user)).toFixed(2),
        price: sumOf(earnings.filter(earning => earning.user === user)).toFixed(2),
        city: cityOf(world, user),
      })),
    }
  },
}
