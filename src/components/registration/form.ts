import { computed, reactive, ref } from 'vue'
import type { Paper, ShopType } from '@/api/registration'
import type { Point } from '@/api/stores'
import { openMap, usePickedPlace } from '@/components/map/place'
import { ask, toast, whileLoading } from '@/platform/feedback'
import { locate } from '@/platform/location'
import { onLeave, useOnTop, usePage } from '@/platform/page'
import { back } from '@/platform/pages'
import { useDepth, useDraft } from '@/ui/forms/draft'
import { type ChoiceName, soleTrader } from './choices'
import { useKeptState } from './draft'
import { useFiling } from './filing'
import { blankPaper, isPlaced, type Kind } from './paper'
import { noBank, useRefused } from './refused'
import type { Situation } from './rows'
import { useSlots } from './slots'
import { useSteps } from './steps'
import { useTrees } from './trees'

const titles = {
  company: { 1: '线下商家入驻', 2: '线上商家入驻' },
  personal: { 1: '个人线下商家入驻', 2: '个人线上商家入驻' },
}

/** What a merchant fills in, step by step, until it is sent. */
export function useRegistration(kind: Kind) {
  const page = usePage<'is_agent' | 'user_id' | 'shop_type' | 'ruzhu_txt' | 'type'>()
  const { is_agent, user_id, ruzhu_txt, type } = page.query
  const shop_type: ShopType = page.query.shop_type === '2' ? 2 : 1
  const byAgent = is_agent === '1'
  if (page.query.shop_type) page.window.title = titles[kind][shop_type]

  /** What was chosen on the way here. */
  const asked = { ...(page.query.shop_type && { shop_type }), ...(user_id && { id_number: user_id }) }
  const blank = () => ({
    paper: { ...blankPaper(kind), ...asked },
    known: undefined as Paper | undefined,
    /** What the place on the map is called, or what was typed in its place. */
    address: '',
    bank: noBank,
    branch: '',
    agreed: false,
    unsure: '',
  })
  const state = reactive(blank())

  // Whoever corrects it for somebody else begins with what the server has, unless the app has only started anew.
  const keeps = kind === 'personal' || !ruzhu_txt
  const forget = keeps ? useKeptState(kind, byAgent ? (user_id ?? 'new') : '', state) : () => {}
  const step = ref(0)
  const all = computed({ get: () => state, set: kept => Object.assign(state, kept) })
  useDraft([step, useDepth(), ...(keeps ? [] : [all])])
  // A draft may be from before a release. One with a number holds what the server had, and nobody knows how long ago.
  if ('reg_id' in state.paper) Object.assign(state, blank())
  state.paper = { ...blankPaper(kind), ...state.paper, ...asked }

  const trees = useTrees(() => state.paper)
  function whose() {
    const { id_number } = state.paper
    const isNamed = type !== 'scan_qrcode' && (!byAgent || id_number)
    return isNamed ? { is_agent, user_id: id_number || undefined } : undefined
  }
  const refused = useRefused(kind, state, { whose, chosen: asked })
  if (type !== 'scan_qrcode') void trees.load()

  usePickedPlace(({ lng, lat, address }) => {
    Object.assign(state.paper, { lng, lat })
    state.address = address
  })
  let here: Point | undefined
  const locating =
    (kind === 'personal' || shop_type === 1) && locate(found => (here = found), '用于在地图上标出店铺的位置')
  async function pickPlace() {
    if (locating) await whileLoading('定位中', locating)
    return openMap('/pages/user/fuwu/webView', here)
  }

  /** That of another bank would send the money astray. */
  function dropBranch() {
    state.branch = ''
    Object.assign(state.paper, { branch_code: '', bank_code: '' })
  }

  const slots = useSlots(() => state.paper, {
    crops: kind === 'company',
    read(slot, { card_no }) {
      if (slot !== 'settle_card_front_pic') return
      state.bank = noBank
      // The same card may be photographed once more.
      if (state.paper.card_no && card_no && card_no !== state.paper.card_no) dropBranch()
    },
  })

  function choose(name: ChoiceName, value: number) {
    const { paper } = state
    if (name === 'card_type' && value === 0 && paper.ent_type === soleTrader)
      return toast('个体工商户不能使用对公结算')
    Object.assign(paper, { [name]: value })
    if (name === 'ent_type' && value === soleTrader) paper.card_type = 1
  }

  const placed = computed(() => isPlaced(state.paper))
  const facts = () => ({ ...state.paper, kind, byAgent, placed: placed.value, agreed: state.agreed })
  const steps = useSteps({ kind, step, facts, arrived: slots.arrived })
  const [submit, submitting] = useFiling({ kind, state, whose, refused, steps, forget })

  const onTop = useOnTop()
  onLeave(async () => (await ask('确认返回')) && onTop() && back())

  const situation = computed((): Situation => {
    const { shop_type, ent_type, card_type } = state.paper
    return { shop_type, ent_type, card_type, kind, asksWhom: byAgent && !user_id }
  })

  return {
    kind,
    notice: refused.notice,
    state,
    placed,
    step,
    situation,
    trees,
    slots,
    isWrong: steps.isWrong,
    choose,
    pickPlace,
    dropBranch,
    go: steps.go,
    submit,
    submitting,
  }
}

export type Registration = ReturnType<typeof useRegistration>
