import { beforeEach, expect, test, vi } from 'vitest'
import { ref } from 'vue'
import * as files from '@/platform/files'
import { wait } from '@/platform/wait'
import { blankPaper } from './paper'
import { useSlots } from './slots'
import { useSteps } from './steps'

/** Tells what stands on each photo of a bank card, once the test knows it. */
const readings = vi.hoisted(() => [] as ((cardNumber: string) => void)[])
vi.mock('@/platform/request', async original => ({
  ...(await original<object>()),
  call: () => new Promise(resolve => readings.push(cardNumber => resolve({ code: 1, data: { cardNumber } }))),
}))
vi.mock('@/platform/page', () => ({ usePage: () => ({}) }))

/** The last step of a form, where a card was named before. */
function open() {
  const paper = { ...blankPaper('personal'), card_no: '6000' }
  const slots = useSlots(() => paper, { crops: false, read: () => {} })
  const facts = () => ({ ...paper, kind: 'personal' as const, byAgent: false, placed: true, agreed: true })
  const { isFine } = useSteps({ kind: 'personal', step: ref(2), facts, arrived: slots.arrived })
  async function photograph() {
    const before = readings.length
    void slots.fill('settle_card_front_pic')
    await vi.waitFor(() => expect(readings.length).toBeGreaterThan(before))
  }
  return { paper, slots, photograph, isFine: () => isFine([]) }
}

beforeEach(() => {
  readings.length = 0
  URL.createObjectURL = () => `blob:${Math.random()}`
  vi.spyOn(files, 'pickPictures').mockResolvedValue([new File([], 'a.png')])
  vi.spyOn(files, 'uploadPaper').mockImplementation(async () => {
    const url = `/${Math.random()}.png`
    return { url, fullurl: url, file_id: url }
  })
})

test('nobody goes on before they have seen what was read on their photo', async () => {
  const { paper, photograph, isFine } = open()
  await photograph()
  const going = isFine()
  readings[0]!('6222')
  expect(await going).toBe(false)
  expect(paper.card_no).toBe('6222')
  expect(await isFine()).toBe(true)
})

test('nor with the photo before, when the new one gets lost', async () => {
  const { slots, isFine } = open()
  vi.mocked(files.uploadPaper).mockReturnValueOnce(wait(100).then(() => undefined))
  void slots.fill('settle_card_front_pic')
  await vi.waitFor(() => expect(slots.coming.settle_card_front_pic).toBeDefined())
  expect(await isFine()).toBe(false)
  expect(await isFine()).toBe(true)
})

test('what is typed while a photo is read stays, and of two photos the last one is read', async () => {
  const { paper, photograph, isFine } = open()
  await photograph()
  paper.card_no = '6217'
  readings[0]!('6222')
  expect(await isFine()).toBe(true)
  expect(paper.card_no).toBe('6217')

  await photograph()
  await photograph()
  readings[1]!('6111')
  readings[2]!('6222')
  await isFine()
  expect(paper.card_no).toBe('6222')
})
