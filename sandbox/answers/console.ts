/*
 * Serves a store owner's console: the day's figures, ledger, customers, settings and goods. Store
 * requests start at myStore, which finds the store of the asker's shop or refuses. mySales reads
 * that store's payments, and the endpoints filter, sum or page them. Partner incomes hang on the
 * asker's person instead of the store. Settings are changed through save.
 */
import type { ConsoleApi } from '../../src/api/console'
import { codePicture } from '../counterCodes'
import { granted, refuse } from '../outcome'
import { type Answers, paged, pagedAs, type Question } from '../question'
import { isToday } from '../world/clock'
import { takings } from '../world/counter/sales'
import { customersOf, ledgerRow, ofModel, summed } from '../world/counter/takings'
import { changeSetting, settingOf } from '../world/merchants/settings'
import { addGoods, editGoods, goodsOf, ownGoods, removeGoods } from '../world/merchants/storeGoods'
import { storeById } from '../world/merchants/stores'
import { sumOf } from '../world/money/sums'
import { partnerIncomes } from '../world/partners/incomes'
import { partnersOf } from '../world/partners/partners'
import { personById, personByInviteCode } from '../world/people/people'
import { isWithin } from '../world/period'
import { customerRow } from './partners'

/**
 * Only these two fields are needed, so mySales can be called from elsewhere without a complete
 * Question.
 */
type Asked = Pick<Question, 'world' | 'myShop'>

/** The store of which the asker is the owner. Shops that only sell in the mall have no counter. */
const myStore = ({ world, myShop }: Asked) => storeById(world, myShop().id) ?? refuse('您还没有数店')

/** What has been paid there with one code or with both, the latest first. */
export const mySales = (asked: Asked, model?: unknown) =>
  takings(asked.world, myStore(asked).id)
    .filter(ofModel(model))
    .sort((a, b) => b.createtime - a.createtime)

/**
 * myStore runs first, as an argument, so an asker without a store is refused before any setting
 * changes.
 */
const save = (question: Asked, changes: Parameters<typeof changeSetting>[1]) => {
  changeSetting(myStore(question), changes)
  return granted(null, '保存成功')
}

export const consoleAnswers: Answers<ConsoleApi> = {
  'GET /Manage/index': question => {
    const { world, send, me, myShop } = question
    const { avatar, shopname } = myStore(question)
    // The model in the request narrows the sales figures only; the partner incomes below take no
    // notice of it.
    const today = summed(mySales(question, send.model).filter(isToday(world)))
    const incomes = partnerIncomes(world, me().id)
    // setCashier keeps the latest cashier at the front of staff, so index 0 is the current one. An
    // empty list falls back to id 0, and when nobody is found the answer carries null.
    const cashier = personById(world, myShop().staff[0] ?? 0)
    return {
      ...{ avatar, shopname },
      today_total_money: today.total,
      today_count: today.count,
      today_user: today.customers,
      today_cash_money: today.cash,
      today_red_money: today.vouchers,
      fans_num: partnersOf(world, me().id).length,
      fans_today_money: sumOf(incomes.filter(isToday(world))).toFixed(2),
      fans_total_money: sumOf(incomes).toFixed(2),
      cashier: cashier ? { avatar: cashier.avatar, nickname: cashier.nickname } : null,
    }
  },
  'POST /manage/setCashier': ({ world, send, myShop }) => {
    const shop = myShop()
    // The person is looked up before staff is touched, so an unknown number leaves the list as it
    // is.
    const { id } = personByInviteCode(world, send.cashier_id) ?? refuse('填写id不存在，请核实后重新输入')
    // The chosen person moves to the front and is dropped from any later place, so nobody is
    // listed twice: choosing 5 turns [3, 5, 8] into [5, 3, 8]. Earlier cashiers stay in the list.
    shop.staff = [id, ...shop.staff.filter(other => other !== id)]
    return granted(null, '绑定成功')
  },

  'POST /Manage/ledgerV2': question => {
    const { world, send } = question
    // The request calls its period time, while isWithin is handed it as span; the other fields go
    // along unchanged.
    const found = mySales(question, send.model).filter(isWithin(world, { ...send, span: send.time }))
    // Despite its name, count carries the sum of money. It is taken over everything found, before
    // paging, so it does not shrink to the rows of one page.
    return { count: summed(found).total, list: pagedAs(found, send.page, ledgerRow) }
  },
  'GET /Manage/ledger': question => pagedAs(mySales(question), question.send.page, ledgerRow),
  'GET /Manage/ledgerMoney': question => {
    // Both sums come from one list, so the model in the request applies to today's figure and to
    // the total alike.
    const sales = mySales(question, question.send.model)
    return {
      today_money: summed(sales.filter(isToday(question.world))).total,
      total_money: summed(sales).total,
    }
  },
  'GET /Manage/qrcode': question => ({
    qrcode_image: codePicture(question.origin, myStore(question).id, question.send.type === '1' ? 2 : 1),
  }),
  'GET /Manage/logs': ({ world, send, me, myShop }) => {
    // The result is dropped. The call stands here so that a refusal by myShop would end the
    // request before any income is read.
    myShop()
    const incomes = partnerIncomes(world, me().id)
    // Type '2' keeps today's incomes, and any other value gives them all.
    return pagedAs(
      send.type === '2' ? incomes.filter(isToday(world)) : incomes,
      send.page,
      ({ id, ref: ordersn, title: memo, amount, createtime }) => ({
        ...{ id, ordersn, memo, money: amount.toFixed(2), createtime },
      }),
    )
  },
  'GET /Manage/customer': question =>
    pagedAs(
      customersOf(question.world, mySales(question).toReversed()),
      question.send.page,
      ({ person, paytime }) => customerRow(person, paytime),
    ),

  'GET /Manage/setting': question => settingOf(question.world, myStore(question)),
  'POST /Manage/setting': question => save(question, question.send),
  'POST /Manage/setRate': question => save(question, { rate: question.send.rate }),
  'POST /Manage/setRate2': question => {
    const { common_coupon_rate, free_coupon_rate } = question.send
    // Spreading false adds nothing, so a rate that was not sent is left out instead of being
    // passed on as undefined. Only undefined is tested, which lets a rate of 0 through.
    return save(question, {
      ...(common_coupon_rate !== undefined && { common_coupon_rate }),
      ...(free_coupon_rate !== undefined && { free_coupon_rate }),
    })
  },

  'POST /Manage/goodsList': question =>
    paged(goodsOf(question.world, myStore(question).id).toReversed(), question.send.page).data,
  'POST /Manage/addGoods': question => {
    const { id } = myStore(question)
    addGoods(question.world, id, question.send)
    return granted(null, '添加成功，请等待审核')
  },
  'POST /Manage/editGoods': question => {
    // ownGoods receives the store's id along with the goods id and runs before editGoods, so a
    // refusal there leaves the goods unedited. Deleting follows the same order.
    editGoods(ownGoods(question.world, myStore(question).id, question.send.goodsid), question.send)
    return granted(null, '保存成功，请等待审核')
  },
  'POST /Manage/deleteGoods': question => {
    removeGoods(question.world, ownGoods(question.world, myStore(question).id, question.send.goodsid))
    return granted(null, '删除成功')
  },
}
