/*
 * Serves the records of red packets, points and subsidies, and lets users claim or open packets.
 * Most list answers follow one path: recordsOf settles whose records are read and how refs are
 * shown, the world supplies the entries, and paging and formatting come last. Amounts are handled
 * with Big and mostly go out as text with two decimals. Totals are summed over all rows found, not
 * over the page shown.
 */
import Big from 'big.js'
import type { PacketsApi } from '../../src/api/packets'
import { chosenFrom, refuse } from '../outcome'
import { type Answers, number, paged, pagedAs, type Question } from '../question'
import type { World } from '../world'
import { dateText, timeText } from '../world/clock'
import { saleByNumber } from '../world/counter/sales'
import { shares, sharesPaid } from '../world/counter/shares'
import { channelNumber } from '../world/money/channels'
import { type Account, balance, entries, type Entry, isGain } from '../world/money/ledger'
import { subsidyChannel } from '../world/money/payouts'
import { claim, claims } from '../world/packets/daily'
import { type Income, incomes, isDouble, releases } from '../world/packets/incomes'
import { openPacket } from '../world/packets/links'
import { orderSum } from '../world/orders/orders'
import { findDocument } from '../world/site/documents'
import { sumOf } from '../world/money/sums'
import { isWithin } from '../world/period'
import { incomeRow, sums } from './incomeRows'
import { recordsOf } from './shared'

/**
 * Kinds that are missing here are reported as 1 by the list.
 */
const sources: Partial<Record<Income['kind'], number>> = { software: 6, bounty: 7 }

const payouts = { 2: 'dividend', 3: 'rent' } as const

/** What has come of red packets, or of what a store gets. */
function paidOut(question: Question<'POST /dovena/release' | 'POST /dovena/releaseCount'>) {
  const { world, send } = question
  // Types other than 2 and 3 give undefined here, despite the cast, and so fall back to packets
  // and their releases. Type 2 reads the shares paid as dividend, type 3 those paid as rent.
  const scheme = payouts[send.type as keyof typeof payouts]
  const { id, numberOf } = recordsOf(question, scheme ?? 'packets')
  return { rows: scheme ? sharesPaid(world, id, scheme) : releases(world, id), numberOf }
}

/**
 * The film is attached to the second article only: for 301, 302 and 303 that is 302. Just the
 * first h1 is cut from the content, and only if it opens and closes on one line, as the dot
 * doesn't match a line break. Each id must exist among the documents, or reading its content
 * throws.
 */
const articles = (ids: number[], film = '') =>
  ids.map((id, index) => ({
    content: findDocument(id)!.content.replace(/<h1.*?<\/h1>\s*/, ''),
    attachfile: index === 1 ? film : '',
  }))

/** The movements of an account, the latest first. */
const logs = (world: World, user: number, account: Account, page: number) =>
  paged(entries(world, user, account).toReversed(), page).data.map(({ title, amount, createtime }) => ({
    memo: title,
    money: Big(amount).toFixed(2),
    createtime: timeText(createtime),
  }))

/**
 * Entries are taken to come oldest first, so reversing puts the latest on top. The methods used
 * here build new arrays and leave the ledger's own order alone.
 */
const granted = (world: World, user: number) =>
  entries(world, user, 'green_point').filter(isGain).toReversed()

/** What kind of subsidy it is, by the number that the app knows it by. */
const subsidyTypes: Partial<Record<Entry['kind'], number>> = { redpacket: 1, partner: 7, dividend: 33 }

const subsidies = (world: World, user: number) =>
  entries(world, user, 'subsidy_score_money').filter(isGain).toReversed()

export const packetsAnswers: Answers<PacketsApi> = {
  'POST /dovena/list': question => {
    const { world, send } = question
    // The id needn't be the caller's own, as the comparison in the detail answer shows, so use it
    // instead of me().id for the records.
    const { id, numberOf } = recordsOf(question, 'packets')
    return {
      order: pagedAs(incomes(world, id).filter(isWithin(world, send)), send.page, income => ({
        ...incomeRow(income, numberOf),
        from: sources[income.kind] ?? 1,
      })),
    }
  },

  'POST /dovena/redCount': question =>
    sums(question.world, incomes(question.world, recordsOf(question, 'packets').id)),

  'POST /dovena/release': question => {
    const { world, send } = question
    const { rows, numberOf } = paidOut(question)
    // The month is handed over as span and, standing after the spread, replaces any span in send.
    // Filtering comes before paging, so pages hold only rows of that period.
    const found = rows.filter(isWithin(world, { ...send, span: send.month }))
    return pagedAs(found, send.page, ({ id, ref, amount, title, createtime }) => ({
      id,
      red: { ordersn: numberOf(ref) },
      money: Big(amount).toFixed(2),
      createtime: timeText(createtime),
      memo: title,
    }))
  },

  'POST /dovena/releaseCount': question => sums(question.world, paidOut(question).rows),

  'POST /dovena/detail': question => {
    const { world, send, me } = question
    const { id } = recordsOf(question, 'packets')
    // Shares are searched only when the records are the caller's own. For somebody else's, a
    // share's id ends in the refusal below.
    const schemes = id === me().id ? (['dividend', 'rent'] as const) : []
    // Three kinds of records end up in one list, and find takes the first match. Ids must
    // therefore differ between kinds, or an income would hide a share with the same id.
    const all = [incomes(world, id), ...schemes.map(scheme => shares(world, id, scheme))].flat()
    const income = all.find(({ id }) => id === Number(send.orderid)) ?? refuse('记录不存在')
    // The first figure is the whole amount, the second what has been released of it. An income of
    // 10 with releases of 1 and 2 gives "10.00" and "3.00", with two logs.
    return {
      back_green_points: Big(income.amount).toFixed(2),
      green_points: sumOf(income.releases).toFixed(2),
      logs: income.releases.map(release => ({
        do_date: dateText(release.createtime),
        money: Big(release.amount).toFixed(2),
        cate: isDouble(income, release) ? 2 : 1,
      })),
    }
  },

  'POST /dovena/getDovena': ({ world, send, me }) => ({ money: openPacket(world, me().id, send.id).amount }),
  'GET /Rebate/getRed': ({ world, send, me }) => ({ money: openPacket(world, me().id, send.code).amount }),
  'POST /bargain_goods/getOrder': ({ world, send, me }) => ({
    share_code: openPacket(world, me().id, send.id, true).code,
  }),

  'POST /user/couponCount': ({ world, me }) => sums(world, granted(world, me().id)),

  'POST /user/greenPointLogs': ({ world, send, me }) => {
    const { id } = me()
    // A function, so that the spent entries are gathered only when status 2 asks for them.
    const spent = () => entries(world, id, 'green_point').filter(entry => !isGain(entry))
    const rows = Number(send.status) === 2 ? spent().toReversed() : granted(world, id)
    return {
      list: paged(rows, send.page).data.map(({ id, title, kind, ref, amount, createtime }) => {
        // Matched by number against the orders of the world. A ref that names none may still name
        // a sale at the counter, whose price is then shown.
        const order = world.orders.find(({ order_no }) => order_no === ref)
        // With neither an order nor a sale, order_money falls back to the size of the movement: an
        // amount of -5 gives money "-5.00" and order_money "5.00". Expiry is tested before the
        // order, so an expired entry is never labelled as a purchase, and whatever else has no
        // order counts as spent in a store.
        return {
          id,
          memo: title,
          // What came without an order is filed under names of its own, some of which open somebody's packet.
          ordersn: /^\w+$/.test(ref) ? ref : '',
          money: Big(amount).toFixed(2),
          order_money: order
            ? orderSum(order).toFixed(2)
            : (saleByNumber(world, ref)?.price ?? Big(amount).abs().toFixed(2)),
          type_text: kind === 'expired' ? '积分过期' : order ? '商城消费' : '到店消费',
          createtime: timeText(createtime),
        }
      }),
    }
  },

  'POST /user/greenPointCount': ({ world, send, me }) => {
    const rows = granted(world, me().id)
    // A Set keeps the order of insertion, so the days stay latest first, each appearing once.
    const dates = new Set(rows.map(({ createtime }) => dateText(createtime)))
    return [...dates]
      .filter(date => date.startsWith(send.month))
      .map(do_date => {
        // Two gains of 1 and 2.5 on one day give a count of 2 and a total of "3.50". The days come
        // from these same rows, so none is empty.
        const own = rows.filter(({ createtime }) => dateText(createtime) === do_date)
        return { do_date, count: own.length, total_money: sumOf(own).toFixed(2) }
      })
  },

  'POST /subsidy/subsidyList': question => {
    const { world, send } = question
    const { id, numberOf } = recordsOf(question, 'subsidies')
    return paged(subsidies(world, id), send.page).data.map(subsidy => {
      const { id, kind, title, ref, amount, createtime } = subsidy
      // A subsidy without a channel gets pay type 0 below, and a kind missing from subsidyTypes
      // gets type 15.
      const account = subsidyChannel(world, subsidy)
      // The payment number is createtime with the id written after it: 1000 and 7 give "10007",
      // not 1007. It then passes through numberOf like the order number.
      return {
        id,
        type: subsidyTypes[kind] ?? 15,
        desc: title,
        ordersn: numberOf(ref),
        pay_sn: numberOf(`${createtime}${id}`),
        money: Big(amount).toFixed(2),
        pay_type: account ? channelNumber(account) : 0,
        createtime: timeText(createtime),
      }
    })
  },

  'POST /subsidy/countScore': question => {
    const { id } = recordsOf(question, 'subsidies')
    // The sums cover all gains of the account, and are only renamed for this answer.
    const { today, total } = sums(question.world, subsidies(question.world, id))
    return { todayMoney: today, totalMoney: total }
  },

  'POST /redpacket/receiveUser': ({ world, send, me }) => {
    // Type 1 claims the user packet and type 2 the shop packet.
    const packet = chosenFrom({ 1: 'user', 2: 'shop' } as const, send.type, '红包不存在')
    const { amount, account } = claim(world, me(), packet)
    return { amount: Big(amount).toFixed(2), pay_type: channelNumber(account) }
  },

  'POST /redpacket/getReceiveHistory': ({ world, send, me }) => {
    const rows = claims(world, me().id, send.type)
    // The total covers every claim of this type, while the list holds one page of them.
    return {
      total: sumOf(rows).toFixed(2),
      list: pagedAs(rows, send.page, ({ amount, account, createtime }) => ({
        amount: Big(amount).toFixed(2),
        pay_type: channelNumber(account),
        receivetime: createtime,
      })),
    }
  },

  'POST /corvex.user/getMyFreeRedLogs': ({ world, send, me }) => ({
    free_redpacket: balance(world, me().id, 'common_coupon'),
    items: logs(world, me().id, 'common_coupon', send.page),
  }),

  'POST /corvex.user/getMyRedLogs': ({ world, send, me }) => ({
    redpacket: balance(world, me().id, 'green_point'),
    items: logs(world, me().id, 'green_point', send.page),
  }),

  'POST /index/getRedArticle': ({ send, origin }) => {
    // Type is compared as text, so a number 1 would select the second set.
    const [ids, film] = send.type === '1' ? [[301, 302, 303], 'free-packets'] : [[311, 312, 313], 'packets']
    return articles(ids, `${origin}/cdn/demo/video/${film}.mp4`)
  },
  'POST /index/getDataArticle': () => articles([321, 322, 323]),

  'GET /corvex.user/checkUnionid': ({ me }) => ({ auth: !me().thirds.weixin }),

  'GET /user/subscribe': ({ me, send }) => ({
    subscribe: number(send.userId) === me().id && me().thirds.weixin ? 1 : 0,
  }),
}
