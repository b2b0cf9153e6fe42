/*
 * Drives useRefused inside a mounted Vue app against a stubbed server. The mocked `call` answers
 * from one shared `server` object, which refuse() fills: calling it again changes what the server
 * has, and the next open() or renew() sees that. A test opens a form, types into its reactive
 * paper, changes the server and looks at what stands in the paper afterwards.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { createApp, reactive } from 'vue'
import type { Paper } from '@/api/registration'
import type { UserInfo } from '@/api/user'
import { login } from '@/store/user'
import { blankPaper, sentPaper } from './paper'
import { noBank, useRefused } from './refused'

/**
 * Mock factories are hoisted above the imports, so the state they read has to be hoisted with
 * them.
 */
const server = vi.hoisted(() => ({ verify: {} as unknown, stored: {} as unknown, code: 1 as 1 | undefined }))
vi.mock('@/platform/request', async original => ({
  ...(await original<object>()),
  call: async (endpoint: string) => {
    const data = endpoint === 'GET /merch/query' ? server.verify : server.stored
    // Without a code the status is 0 as well, an answer that got lost: renew() then gives false
    // and takes nothing over.
    return { code: server.code, status: server.code ? 200 : 0, msg: '', data }
  },
}))

/** Somebody sends this from another phone, and it is refused. */
function refuse(change: Partial<Paper>) {
  const paper = {
    ...blankPaper('company'),
    short_name: '老周',
    card_name: '周大川',
    card_no: '6222',
    ...change,
  }
  // readPaper takes these from `auth` and not from the flat record. A discount of 0 comes back as
  // ''.
  const auth = { lng: '113.7', lat: '34.7', agentid: '', discount: 0, cate_id: 0 }
  server.verify = { id: 7, audit_status: 'N', is_edit: 1, audit_desc: '' }
  server.stored = { ...sentPaper(paper, 'company'), auth, bank_name: '' }
}

/** The form as it opens with a draft. */
async function open(draft = {}) {
  // The copy keeps a second form from sharing objects with the first one. A `known` in the draft
  // comes along; one that is undefined is dropped by JSON, and the default stands.
  const state = reactive({
    ...{ paper: blankPaper('company'), known: undefined as Paper | undefined },
    ...{ address: '', bank: noBank, branch: '' },
    ...(JSON.parse(JSON.stringify(draft)) as object),
  })
  let refused!: ReturnType<typeof useRefused>
  const setup = () => {
    // An empty mandate names no agent, so whether others filed it hangs on the stored id_number
    // alone.
    refused = useRefused('company', state, { whose: () => ({}), chosen: {} })
    return () => null
  }
  createApp({ setup }).mount(document.createElement('div'))
  // A lost answer never brings a notice, so running out of time is no failure here.
  await vi.waitFor(() => expect(refused.notice()).toBeDefined(), { timeout: 100 }).catch(() => {})
  return { state, paper: state.paper, ...refused }
}

beforeEach(() => {
  login({ id: 1, token: '1' } as UserInfo)
  server.code = 1
  refuse({})
})

// In the last row the server's card_name has changed since `known`, so its whole group is newer
// and card_no goes back to 6222. In the third only bio has changed there, and the typed 6228
// stays.
test.each<[string, typed: Partial<Paper>, sent: Partial<Paper>, stands: Partial<Paper>]>([
  ['nothing typed', {}, { card_name: '李梅', card_no: '6217' }, { card_name: '李梅', card_no: '6217' }],
  ['typed elsewhere', { short_name: '小周' }, { card_no: '6217' }, { short_name: '小周', card_no: '6217' }],
  ['typed alone', { card_no: '6228' }, { bio: '面' }, { card_name: '周大川', card_no: '6228', bio: '面' }],
  // Nobody's number gets the name of somebody else.
  ['typed into the same', { card_no: '6228' }, { card_name: '李梅' }, { card_name: '李梅', card_no: '6222' }],
])('what was corrected on another phone is newer than a draft: %s', async (_, typed, sent, stands) => {
  const { state } = await open()
  Object.assign(state.paper, typed)
  refuse(sent)
  // The state brings its `known` along, so what was typed can be told from what was corrected.
  expect((await open(state)).paper).toMatchObject(stands)
})

test('what is typed while the answer is on its way stays', async () => {
  server.code = undefined
  const form = await open({ paper: { ...blankPaper('company'), bio: '汤' } })
  form.paper.short_name = '小周'
  expect(await form.renew()).toBe(false)
  server.code = 1
  expect(await form.renew()).toBe(true)
  // Nothing is `known` yet, so the paper as it was opened is the measure: 汤 stood there already
  // and gives way to the server's empty bio, while 小周 came later and stays.
  expect(form.paper).toMatchObject({ short_name: '小周', card_no: '6222', bio: '' })
  expect(form.corrected()).toBe(7)
})

test('what others have filed takes the place of nothing that the owner has typed', async () => {
  refuse({ id_number: '800001', card_no: '6217' })
  const draft = { paper: { ...blankPaper('company'), card_no: '6222' } }
  const { state } = await open(draft)
  // Others' filings are measured against a blank paper, so the draft's 6222 counts as typed and
  // holds card_name empty with it. id_number is kept from the form.
  expect(state.paper).toMatchObject({ id_number: '', short_name: '老周', card_no: '6222', card_name: '' })
})

test('answers for who was here before are nothing for the next one', async () => {
  const form = await open()
  refuse({ card_no: '6217' })
  // Not awaited: the user has to change between the request and its answer.
  const renewed = form.renew()
  login({ id: 2, token: '2' } as UserInfo)
  expect(await renewed).toBe(false)
  expect(form.paper.card_no).toBe('6222')
})
