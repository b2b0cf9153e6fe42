import { expect, test } from 'vitest'
import type { ChatFrame } from '@/api/chat'
import { piecesOf } from './emotions'
import { merge, newLine, type Line } from './history'

const said = (id: number, text: string, from = 1): ChatFrame => ({
  id,
  type: 'chat',
  to_id: 3 - from,
  form: { id: from, name: '', avatar: '' },
  message: { type: 'text', content: { text } },
  createtime: id,
})
const stored = (...ids: number[]) =>
  merge(
    [],
    ids.map(id => said(id, `${id}`)),
  )
const shown = (lines: Line[]) =>
  lines.map(({ id, message, state }) =>
    [id, message.type === 'text' && message.content.text, state].join(' ').trim(),
  )

test('pages of the history find their place, in whatever order they come', () => {
  let lines = stored(7, 8, 9)
  lines = merge(lines, [said(9, '9'), said(10, '10'), said(8, '8')])
  lines = merge(lines, [said(6, '6'), said(5, '5'), said(7, '7')])
  expect(lines.map(line => line.id)).toEqual([5, 6, 7, 8, 9, 10])
})

test('a message takes over the number of its record and stays where it is', () => {
  const lines = [
    ...stored(1),
    newLine(said(2, '好'), 1, { state: 'failed' }),
    newLine(said(2, '在吗', 2), 1),
    newLine(said(3, '好'), 1, { state: 'sending' }),
  ]
  const keys = lines.map(line => line.key)
  const merged = merge(lines, [said(52, '好'), said(51, '在吗', 2), said(1, '1')])
  expect(shown(merged)).toEqual(['1 1', '2 好 failed', '51 在吗', '52 好'])
  expect(merged.map(line => line.key)).toEqual(keys)
})

test('the same words from long ago are another message', () => {
  const lines = merge([...stored(40), newLine(said(41, '好'), 40, { state: 'sending' })], [said(30, '好')])
  expect(shown(lines)).toEqual(['30 好', '40 40', '41 好 sending'])
})

test('what was withdrawn gives way to its line', () => {
  const heard = newLine({ ...said(1, '说错了'), createtime: 6 }, 5)
  const lines = merge(
    [...stored(5), heard],
    [
      { ...said(5, ''), type: 'sys' },
      { ...said(6, ''), type: 'sys' },
    ],
  )
  expect(lines.map(({ id, type }) => [id, type])).toEqual([
    [5, 'sys'],
    [6, 'sys'],
  ])
})

test('faces stand among the text, all else stays as it was typed', () => {
  const pieces = piecesOf('<b>[微笑][没有]\n[[呲牙]](a)')
  expect(pieces.map(({ text, icon }) => (icon ? `*${text}*` : text))).toEqual([
    '<b>',
    '*[微笑]*',
    '[没有]',
    '\n[',
    '*[呲牙]*',
    '](a)',
  ])
})
