/*
 * Serves offers from outside shopping markets: categories, lists, search and single items. The
 * list endpoints find the deals, cut out a page and turn its rows into the app's form with
 * dealRow, which needs the origin. mayShow runs ahead of the Pinduoduo top list and of search, and
 * sends the app to the consent page if the world's switches ask for it.
 */
import type { DealsApi } from '../../src/api/deals'
import { refuse } from '../outcome'
import { paged, type Answers, type Question } from '../question'
import { switchesOf } from '../switches'
import { dateText, day, now } from '../world/clock'
import { dealById, dealCategories, dealDetail, dealRow, findDeals, marketOf } from '../world/offers/deals'

const pinduoduo = '2'

/** Pinduoduo shows its goods only to those who have agreed to that, where it asks. */
function mayShow({ world, origin }: Pick<Question, 'world' | 'origin'>, market: string) {
  if (market === pinduoduo && switchesOf(world).asksConsent)
    refuse('请先在拼多多完成授权', 4001, { url: `${origin}/outside/consent` })
}

export const dealsAnswers: Answers<DealsApi> = {
  'GET /cps.shopping/categories': ({ send }) => dealCategories(send.type),
  'GET /cps.shopping/categoryGoodsList': ({ send, origin }) => {
    // A missing, zero or non-numeric id becomes undefined: Number('abc') is NaN, which falls
    // through to the right-hand side.
    const category = Number(send.category_id) || undefined
    // Only type 'dy' may come without a category. It then uses the fixed market below; otherwise
    // the category decides the market.
    if (!category && send.type !== 'dy') refuse('请选择分类')
    const found = findDeals(category ? marketOf(category) : '2102', { category, sort: send.sort })
    return paged(found, send.page).data.map(dealRow(origin))
  },
  'GET /cps.shopping/pddTop': question => {
    mayShow(question, pinduoduo)
    const { send, origin } = question
    return paged(findDeals(pinduoduo, { sort: 'month_sales_des' }), send.page).data.map(dealRow(origin))
  },
  'GET /cps.shopping/search': question => {
    const { send, origin } = question
    // The market comes from the request, so this has an effect only when that is Pinduoduo.
    mayShow(question, send.type)
    return paged(findDeals(send.type, { words: send.keyword, sort: send.sort }), send.page).data.map(
      dealRow(origin),
    )
  },
  'GET /cps.shopping/detail': ({ world, send, origin }) =>
    dealDetail(
      origin,
      dealById(send.platform_id, send.item_id),
      dateText(now(world)),
      dateText(now(world) + 7 * day),
    ),
}
