import { computed, reactive, ref, shallowRef, watch } from 'vue'
import type { GroupGoods, GroupItem, Ladder, OpenTeam } from '@/api/groups'
import { makePicker, type Picker } from '@/components/goods/picker'
import { isComplete } from '@/components/goods/sku'
import { msg, toLogin } from '@/corvex'
import { useOnce } from '@/ui/forms/once'
import { renewWithLogin, useLoad } from '@/ui/lists/load'
import { now } from '@/platform/clock'
import { whileLoading } from '@/platform/feedback'
import { repeatWhileShown, useOnTop } from '@/platform/page'
import { replacePage } from '@/platform/pages'
import { call, ok } from '@/platform/request'
import { withQuery } from '@/platform/url'
import { user } from '@/store/user'
import { ladderPrice, pricesOf } from './prices'

export type GroupState = ReturnType<typeof useGroupGoods>

/** What goes to the checkout, or nothing while something is missing. Who buys alone has neither team nor ladder. */
function itemOf(
  { id: goods_id, is_ladder }: GroupGoods,
  { selectArr, selectNum: number, selectshop: sku }: Picker,
  together: false | { team?: OpenTeam; ladder?: Ladder },
): GroupItem | void {
  if (!isComplete(selectArr)) return msg('请选择完成规格')
  const item = { goods_id, number, sku_id: sku?.id }
  if (!together) return { ...item, groups_id: 0, ladder_id: null, type: 'alone' }
  const { team, ladder } = together
  if (is_ladder === 1 && !ladder) return msg('请选择阶梯拼团人数')
  return { ...item, groups_id: team?.id ?? 0, ladder_id: ladder?.id ?? null, type: 'group' }
}

/** Goods that are bought alone, in a team or on a ladder of prices, and what is being chosen of them. */
export function useGroupGoods(query: { id: string; groups_id?: string }) {
  const onTop = useOnTop()
  const picker = shallowRef<Picker>()
  /** The way to buy that a SKU is being chosen for. */
  const isChoice = ref<GroupItem['type']>()
  /** The team to join. Its size decides about the price, whatever was tapped before. */
  const team = shallowRef<OpenTeam>()
  const tapped = shallowRef<Ladder>()

  /** The team that was chosen last, or that somebody was invited to. */
  let wanted = Number(query.groups_id) || 0
  let asked = 0
  // Teams fill up and run out while somebody looks elsewhere or the phone sleeps.
  const found = useLoad(
    () => {
      asked = wanted
      const groups_id = wanted ? String(wanted) : undefined
      return call('GET /corvex/groups/product/goods', { ...query, groups_id })
    },
    { everyVisit: true },
  )
  const goodsData = computed(() => found.data)

  function take(goods: GroupGoods) {
    const { type, choiceList } = goods.groups
    // One that was chosen meanwhile is none of this answer's business.
    if (asked === wanted) team.value = type === 2 && choiceList ? choiceList : undefined
    if (wanted && !team.value) {
      wanted = 0
      // The button would begin a new team now, under a finger that is about to join one.
      if (isChoice.value === 'group') isChoice.value = undefined
      msg('该团已满员、已结束或您已参与，可以选择其他团', 3000)
    }
    if (picker.value) return
    picker.value = makePicker(goods, sku_id => call('GET /corvex/groups/product/stock', { sku_id }))
    if (!goods.spu.length) picker.value.selectDefaultSpec()
  }
  watch(goodsData, goods => take(goods!), { flush: 'sync' })
  // Nobody can join a team twice, so it matters who is here. The choice stays.
  renewWithLogin(() => onTop() && found.load())

  /** The server's time is known to a second or so: it is asked until a team is gone there, too. */
  const hasRunOut = ({ validitytime }: OpenTeam) => {
    const over = now() / 1000 - validitytime
    return over > 0 && over < 60
  }
  repeatWhileShown(() => goodsData.value?.groups.list.some(hasRunOut) && found.load(), 3000)

  const ladder = computed(() => {
    const steps = goodsData.value?.groups.ladder ?? []
    return team.value ? steps.find(({ id }) => id === team.value!.ladder_id) : tapped.value
  })
  const prices = computed(() => goodsData.value && pricesOf(goodsData.value))
  const sku = computed(() => picker.value?.selectshop)

  function SubmitData(mode: GroupItem['type'], joined?: OpenTeam) {
    if (joined) {
      team.value = joined
      wanted = joined.id
    }
    isChoice.value = mode
  }

  const [ProcessingData] = useOnce(async () => {
    const together = isChoice.value !== 'alone' && { team: team.value, ladder: ladder.value }
    const item = itemOf(goodsData.value!, picker.value!, together)
    if (!item) return
    isChoice.value = undefined
    const about = { order_type: 'groups', data: [item], at: now() }
    const checkout = withQuery('/pages/apps/groups/order/confirm', about)
    if (!user.isLogin) return toLogin(checkout)
    if (goodsData.value!.purchase_limit && item.type === 'group') {
      const asked = call('GET /corvex/groups/order/getOrderPurchaseLimit', { id: item.goods_id })
      const reply = await whileLoading('', asked)
      // Who has bought enough is told so with a code of its own.
      if (reply.code !== 0 && !ok(reply)) return
    }
    if (onTop()) await replacePage(checkout)
  })

  return reactive({
    goodsData,
    picker,
    fault: computed(() => found.fault),
    isChoice,
    team,
    ladder,
    prices,
    groupPrice: computed(() =>
      sku.value ? ladderPrice(sku.value.price, ladder.value) : prices.value?.min_price,
    ),
    loadData: found.load,
    SubmitData,
    hideModal: () => void (isChoice.value = undefined),
    ProcessingData,
    tapLadder: (step: Ladder) => void (tapped.value = step),
  })
}
