import { computed, nextTick, reactive, ref, shallowRef } from 'vue'
import type { Paper, ShopType } from '@/api/registration'
import { openMap, usePickedPlace } from '@/components/map/place'
import { ask, toast, whileLoading } from '@/platform/feedback'
import { locate } from '@/platform/location'
import { onLeave, useOnTop, usePage } from '@/platform/page'
import { back, replacePage } from '@/platform/pages'
import { call, isLost, ok } from '@/platform/request'
import { wait } from '@/platform/wait'
import { useDepth, useDraft } from '@/ui/forms/draft'
import { useOnce } from '@/ui/forms/once'
import { formChecker, type Rule } from '@/ui/forms/rules'
import { type Facts, finalChecks, stepChecks } from './checks'
import { type ChoiceName, soleTrader } from './choices'
import { useKeptState } from './draft'
import { blankPaper, isPlaced, type Kind, sentPaper } from './paper'
import { noBank, useRefused } from './refused'
import { type Situation, stepWith } from './rows'
import { useSlots } from './slots'
import { useTrees } from './trees'
import { askVerify } from './verify'

const titles = {
  company: { 1: '线下商家入驻', 2: '线上商家入驻' },
  personal: { 1: '个人线下商家入驻', 2: '个人线上商家入驻' },
}

const endpoints = {
  company: ['POST /merch/register', 'POST /merch/edit'],
  personal: ['POST /merch_indv/register', 'POST /merch_indv/updPerson'],
} as const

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
    /** It has been sent, and nobody knows whether it arrived. */
    unsure: false,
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
  const here =
    kind === 'personal' || shop_type === 1 ? locate('用于在地图上标出店铺的位置') : Promise.resolve(undefined)
  const pickPlace = async () => openMap('/pages/user/fuwu/webView', await whileLoading('定位中', here))

  const slots = useSlots(() => state.paper, {
    crops: kind === 'company',
    read: slot => slot === 'settle_card_front_pic' && (state.bank = noBank),
  })

  function choose(name: ChoiceName, value: number) {
    const { paper } = state
    if (name === 'card_type' && value === 0 && paper.ent_type === soleTrader)
      return toast('个体工商户不能使用对公结算')
    Object.assign(paper, { [name]: value })
    if (name === 'ent_type' && value === soleTrader) paper.card_type = 1
  }

  const show = (place?: string) =>
    place
      ? page.scroller?.querySelector(place)?.scrollIntoView({ behavior: 'smooth' })
      : page.scroller?.scrollTo({ top: 0, behavior: 'smooth' })

  /** The field that holds the form up is marked until it changes. */
  const fault = shallowRef({ field: '', was: '' })
  const placed = computed(() => isPlaced(state.paper))
  const facts = () => ({ ...state.paper, kind, byAgent, placed: placed.value, agreed: state.agreed })
  const textOf = (field: string) => JSON.stringify(facts()[field as keyof Facts])
  const isWrong = (...fields: (string | undefined)[]) =>
    fields.includes(fault.value.field) && textOf(fault.value.field) === fault.value.was

  /** Do all rules hold? Else the user is told, and led to where it can be mended. */
  async function isFine(rules: Rule<Facts>[]) {
    // Those on their way count.
    await whileLoading('图片上传中', slots.arrived())
    await nextTick()
    if (formChecker.check(facts(), rules)) return true
    const { error, field = '', anchor } = formChecker
    toast(error)
    fault.value = { field, was: textOf(field) }
    if (anchor) step.value = stepWith(kind, anchor)
    await nextTick()
    show(anchor ? `#${anchor}` : '[data-wrong]')
    return false
  }

  async function go(next: number) {
    if (next && !(await isFine(stepChecks[next - 1]!))) return
    step.value = next
    await nextTick()
    show()
  }

  /** Sends it once: an answer that got lost may have been a yes. */
  async function file() {
    const isThere = async () => (await askVerify(whose()))?.audit_status === 'A'
    if (state.unsure && (await isThere())) return true
    const reg_id = refused.corrected()
    const endpoint = endpoints[kind][reg_id ? 1 : 0]
    const wasUnsure = state.unsure
    const reply = await call(endpoint, { ...sentPaper(state.paper, kind), is_agent, reg_id })
    state.unsure = isLost(reply)
    if (state.unsure) await wait(1000)
    return (reply.code !== 1 && (state.unsure || wasUnsure) && (await isThere())) || ok(reply)
  }

  const onTop = useOnTop()
  const inSight = () => JSON.stringify([state.paper, refused.notice()])
  const [submit, submitting] = useOnce(async () => {
    if (!(await isFine(finalChecks))) return
    // It may have been refused since, or corrected on another phone.
    const seen = inSight()
    if (!(await whileLoading('', refused.renew(true)))) return
    if (refused.corrected() && inSight() !== seen) {
      show()
      return toast('资料有更新，请核对后再提交')
    }
    if (!(await whileLoading('入驻中', file()))) return
    forget()
    toast('提交成功')
    if (onTop()) await replacePage('/pages/user/fuwu/ruzhuJieGuo')
  })

  onLeave(async () => (await ask('确认返回')) && onTop() && back())

  const situation = computed((): Situation => {
    const { shop_type, ent_type, card_type } = state.paper
    return { shop_type, ent_type, card_type, kind, asksWhom: byAgent && !user_id }
  })

  const { notice } = refused
  return {
    kind,
    notice,
    state,
    placed,
    step,
    situation,
    trees,
    slots,
    isWrong,
    choose,
    pickPlace,
    go,
    submit,
    submitting,
  }
}

export type Registration = ReturnType<typeof useRegistration>
