import { computed, reactive, ref, shallowRef } from 'vue'
import type * as api from '@/api/product'
import type { Reply } from '@/platform/request'
import { granted, within } from '@/store/cart'
import { defaultChoice, isComplete, openValues, skuOf, toggle, type Spec } from './sku'

/** Group buys tell less of a SKU. */
type Sku = Omit<api.Sku, 'underlined_price' | 'dz_redpacket'> & Partial<api.Sku>

/** What is being chosen of goods: a value in each spec row, the SKU that they make, and how many of it. */
export function makePicker(
  { spu, sku, price }: { spu: Spec[]; sku: Sku[]; price?: string },
  askStock: (sku_id: number) => Promise<Reply<number>>,
) {
  const selectArr = shallowRef(spu.map(() => ''))
  const selectNum = ref(1)
  /** The last complete choice stays when one of its values is given up. */
  const selectshop = shallowRef<Sku>()
  const stocks = reactive(new Map<number, number>())
  const stock = computed(() =>
    selectshop.value ? (stocks.get(selectshop.value.id) ?? selectshop.value.stock) : 0,
  )
  /** Something is still missing. */
  const canCount = computed(() => !selectshop.value || !isComplete(selectArr.value))
  const open = computed(() => openValues(sku, selectArr.value))

  async function loadStock(id: number) {
    const { code, data } = await askStock(id)
    if (code !== 1) return
    stocks.set(id, Number(data))
    selectNum.value = within(selectNum.value, stock.value)
  }

  function choose(choice: string[]) {
    selectArr.value = choice
    const found = skuOf(sku, choice)
    if (!found) return
    selectshop.value = found
    selectNum.value = 1
    void loadStock(found.id)
  }

  return reactive({
    spu,
    selectArr,
    selectNum,
    selectshop,
    stock,
    canCount,
    soldOut: computed(() => !canCount.value && stock.value < 1),
    ishow: (row: number, value: string) => open.value[row]!.has(value),

    skuClick(row: number, value: string) {
      if (open.value[row]!.has(value)) choose(toggle(selectArr.value, row, value))
    },

    selectDefaultSpec: () => choose(defaultChoice(spu, sku, price)),

    changeNum(number: number) {
      if (stock.value > 0) selectNum.value = granted(number, stock.value)
    },
  })
}

export type Picker = ReturnType<typeof makePicker>
