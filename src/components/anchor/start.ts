import { computed, reactive, type Ref, ref, shallowRef, toRef, watch } from 'vue'
import type { Foreshow, Live, RoomGoods, Stage, Start } from '@/api/live'
import { exactTime } from '@/corvex'
import { chinaTime } from '@/platform/today'
import { toast } from '@/platform/feedback'
import { pickPicture, uploadFile } from '@/platform/files'
import { call, ok } from '@/platform/request'
import { useDraft } from '@/ui/forms/draft'
import { useLoad } from '@/ui/lists/load'
import { rowsOf, untilEmpty } from '@/ui/lists/paged'

const noTime = '点击选择预告时间'

/** What an anchor fills in. */
export type Wish = Omit<Start, 'from' | 'live_id'>

/**
 * What somebody fills in before they go on air, or announce it. What was announced already is there from the start, and so
 * is the `room` that they had begun before the page was loaded anew.
 */
export function useStart(room: Ref<Live | undefined>, foreshow?: Foreshow) {
  const form = reactive({
    type: 1 as Start['type'],
    content: foreshow?.content ?? '哇~直播间上新啦~',
    image: foreshow?.image ?? '',
    moment: foreshow ? exactTime(foreshow.preview_time) : '',
  })
  const goods = shallowRef<RoomGoods[]>([])
  const shops = shallowRef<Stage[]>([])
  const shopId = ref(foreshow?.shop_id)
  const shop = computed(() => shops.value.find(({ id }) => id === shopId.value))
  useDraft([
    ...(['type', 'content', 'image', 'moment'] as const).map(field => toRef(form, field)),
    goods,
    room,
  ])

  /** Who has but one needn't choose. */
  async function askShops() {
    if (shops.value.length) return
    const reply = await call('GET /corvex/live/getIsLive', {})
    if (!ok(reply) || shops.value.length) return
    shops.value = rowsOf(reply.data)
    if (shops.value.length === 1) shopId.value = shops.value[0]!.id
  }

  const announced = useLoad(() => call('GET /corvex/live/play', { id: String(foreshow!.id) }), {
    waits: !foreshow,
  })
  watch(
    () => announced.data,
    room => !goods.value.length && (goods.value = room!.goods),
  )

  const isUploading = ref(false)
  /** The camera turns away while the phone is busy with the picture. */
  async function uploadCover(turn: () => Promise<unknown>) {
    const picture = await pickPicture()
    if (!picture || isUploading.value) return
    isUploading.value = true
    const hasTurned = await turn()
    const url = await uploadFile(picture, { quiet: true })
    if (hasTurned) await turn()
    isUploading.value = false
    if (url) form.image = url
  }

  /** What goes to the server, unless something is missing. */
  function wish(): Wish | undefined {
    const { moment, ...told } = form
    if (!form.content.trim()) return void toast('直播标题不能为空', { icon: 'error' })
    // Without them, the room would begin with none. One that is refused has none to wait for.
    const { data, fault } = announced
    if (foreshow && !room.value && !data && !goods.value.length && (!fault || fault.lost)) {
      // An answer that is on its way wouldn't count any more.
      if (fault) void announced.load()
      return void toast('预告的商品还没加载出来，请稍后再试')
    }
    const preview_time = moment ? chinaTime(Date.parse(moment.replace(' ', 'T'))) : noTime
    return { ...told, goods_ids: goods.value.map(({ id }) => id), preview_time }
  }

  return { form, goods, shops, shop, shopId, isUploading, askShops, uploadCover, wish, noTime }
}

export type Preparation = ReturnType<typeof useStart>

/** What the anchor's shop sells, on all shelves or on one. */
export const goodsOf = (page: number, q: string, shelf: number | undefined) =>
  untilEmpty(page, call('GET /corvex/live/goods', { q, shop_category_id: shelf ?? '', page }))

/** The goods that a room on air shows follow the choice, once it is made. */
export function useShown(goods: () => RoomGoods[]) {
  /** Unknown until an answer tells. */
  let shown: string | undefined
  const ids = () =>
    goods()
      .map(({ id }) => id)
      .join()
  return {
    /** The room has begun with these. */
    begin: () => (shown = ids()),
    async renew(id: number) {
      // Some go on choosing while the answer is on its way.
      for (let wanted = ids(); wanted !== shown; wanted = ids()) {
        shown = undefined
        if (!ok(await call('GET /corvex/live/cloud', { id, goods_ids: wanted }))) return
        shown = wanted
      }
    },
  }
}
