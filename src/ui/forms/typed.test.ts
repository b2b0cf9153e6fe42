import { expect, test } from 'vitest'
import { ref } from 'vue'
import { type FieldKind, fieldOf } from './kinds'

/** What a field holds after somebody has typed or pasted at the caret, which stands in `before` as "|". */
function put(kind: FieldKind, before: string, text: string, most?: number) {
  const [head = '', tail = ''] = before.split('|')
  const held = ref(head + tail)
  const caret = (head + text).length
  const field = { value: head + text + tail, selectionEnd: caret, setSelectionRange: () => {} }
  fieldOf(kind, held, most).onInput({ target: field } as unknown as Event)
  expect(field.value).toBe(held.value)
  return held.value
}

test.each<[FieldKind, string, string]>([
  ['amount', '5。5', '5.5'],
  ['amount', '50,5', '50.5'],
  ['amount', '５０．５', '50.5'],
  ['amount', '10,000', '10000'],
  ['amount', '￥1，234，567.80元', '1234567.80'],
  ['amount', '0,50', '0.50'],
  ['amount', '+50.00', '50.00'],
  ['amount', '.', '.'],
  ['count', '1,200', '1200'],
  ['mobile', '\u202d138 0000 0001\u202c', '13800000001'],
  ['mobile', '+86 138-0000-0001', '13800000001'],
  ['mobile', '008613800000001', '13800000001'],
  ['phone', '0371 - 6666 6666', '0371-66666666'],
  ['account', '138 0000 0001', '13800000001'],
  ['account', '+86 138-0000-0001', '13800000001'],
  ['account', 'lao wang 138', 'lao wang 138'],
  ['alipay', '\u202d138 0000 0001\u202c', '13800000001'],
  ['alipay', ' chen＠dovena.cn', 'chen@dovena.cn'],
  ['id', 'ID：800004 ', '800004'],
  ['id', '我的DovenaID: 800004，加我', '800004'],
  ['id', '８００００４', '800004'],
  ['serial', '410105 19900230 001\u200bx', '41010519900230001x'],
  ['number', '4101 0000 1234 5', '4101000012345'],
  ['bankAccount', '6222 0000 0000 0000 123', '6222000000000000123'],
  ['code', '【Dovena】验证码 042317，5分钟内有效', '042317'],
  ['code', '86 1234', '861234'],
  ['payPassword', '861234', '861234'],
])('%s: "%s" means %s', (kind, text, meant) => expect(put(kind, '', text)).toBe(meant))

test.each<[FieldKind, string, string]>([
  ['amount', '5|', '到10'],
  ['amount', '5|', '0万'],
  ['amount', '5.5|', '.5'],
  ['amount', '1.23|', '4'],
  ['amount', '1|', ',000,5'],
  ['amount', '|', '-5'],
  ['count', '1|', '.'],
])('%s: "%s" stays when "%s" comes in', (kind, before, text) =>
  expect(put(kind, before, text)).toBe(before.replace('|', '')),
)

test('the limit counts what is meant, and cuts what comes in', () => {
  expect(put('amount', '', '10,000', 5)).toBe('10000')
  expect(put('amount', '', '100,000', 5)).toBe('')
  expect(put('serial', '', '4101 0519 9002 3000 1X', 18)).toBe('41010519900230001X')
  expect(put('mobile', '1380000|0001', '9')).toBe('13800000001')
  expect(put('mobile', '138|01', '00000099')).toBe('13800000001')
})

test('what is deleted is gone, also from more than can be typed', () => {
  expect(put('amount', '12345.6|', '', 5)).toBe('12345.6')
  const held = ref('12345.67')
  const { onInput } = fieldOf('amount', held, 5)
  const delete1 = (value: string) =>
    onInput({ target: { value, selectionEnd: value.length } } as unknown as Event)
  delete1('12345.6')
  expect(held.value).toBe('12345.6')
  delete1('123456')
  expect(held.value).toBe('123456')
})

test('a keyboard that puts words together changes nothing of what is meant', () => {
  const held = ref('')
  const { onInput, onCompositionend } = fieldOf('amount', held)
  const field = { value: '', selectionEnd: null }
  const put = (value: string) => {
    field.value = value
    onInput({ target: field, data: value, isComposing: true } as unknown as Event)
    expect(field.value).toBe(value)
    onCompositionend({ target: field, data: value } as unknown as Event)
  }
  put('５')
  expect([held.value, field.value]).toEqual(['5', '5'])
  put('5。')
  expect([held.value, field.value]).toEqual(['5.', '5.'])
})
