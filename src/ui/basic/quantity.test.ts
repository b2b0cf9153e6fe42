import { expect, test, vi } from 'vitest'
import { createApp, h, nextTick, ref } from 'vue'
import Quantity from './Quantity.vue'

// Styles of packages are nothing for tests.
vi.mock('vant/es/stepper/style', () => ({}))

test('its parts have names, and so many pieces are taken as were typed, whatever the keyboard', async () => {
  const box = document.createElement('div')
  const counted = ref(3)
  const take = (number: number) => (counted.value = number)
  createApp(() => h(Quantity, { modelValue: counted.value, stock: 50, 'onUpdate:modelValue': take })).mount(
    box,
  )
  expect([...box.querySelectorAll('[aria-label]')].map(part => part.getAttribute('aria-label'))).toEqual([
    '减少',
    '数量',
    '增加',
  ])
  const field = box.querySelector('input')!
  const put = async (value: string, isComposing = false) => {
    field.value = value
    field.dispatchEvent(new InputEvent('input', { bubbles: true, isComposing }))
    await nextTick()
    return [field.value, counted.value]
  }
  expect(await put('１２')).toEqual(['12', 12])
  expect(await put('1,5')).toEqual(['12', 12])
  expect(await put('８', true)).toEqual(['８', 12])
  field.dispatchEvent(new Event('compositionend', { bubbles: true }))
  await nextTick()
  expect([field.value, counted.value]).toEqual(['8', 8])
})
