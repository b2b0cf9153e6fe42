/*
 * Gives `withoutNotes` tiny files put together by the helpers below, and compares what comes back
 * byte by byte. Each row of the table holds the file that is sent, then what has to remain of it.
 * The place stands among the parts and, in JPEG and PNG, also behind the end, so whatever slips
 * through shows as a difference.
 */
import { expect, test } from 'vitest'
import { withoutNotes } from './notes'

// Files are written as texts here, a sign for each byte.
const signs = (...bytes: number[]) => String.fromCharCode(...bytes)
const bytesOf = (text: string) => Uint8Array.from(text, sign => sign.charCodeAt(0))

const place = 'GPS 34.7479,113.7656'

/** What a camera notes, and beside it the place: which side is up. */
const notes = (side: number) => `II*\0\x08\0\0\0\x01\0\x12\x01\x03\0\x01\0\0\0${signs(side)}\0\0\0${place}`
/**
 * Big-endian, though `notes` is little-endian: the side is read and written anew as the only
 * entry, here 6.
 */
const kept = 'MM\0*\0\0\0\x08\0\x01\x01\x12\0\x03\0\0\0\x01\0\x06\0\0\0\0\0\0'

const segment = (kind: number, data: string) => signs(0xff, kind, 0, data.length + 2) + data
/**
 * Holds both kinds of 0xff that don't end the dots: 0xff 0 is data, 0xff 0xd0 a restart mark.
 * `pastDots` has to step over them.
 */
const dots = '\xff\xda\0\x02\x01\xff\0\x02\xff\xd0\x03'

/**
 * Parts that stay are copied with whatever sum they have, so any four signs will do. Only an eXIf
 * part that is made anew gets a computed one.
 */
const chunk = (name: string, data: string, sum = 'sum.') => signs(0, 0, 0, data.length) + name + data + sum

/**
 * Data of odd length is followed by a zero that its size doesn't count, as with the single `x` of
 * ANIM.
 */
const riff = (name: string, data: string) =>
  name + signs(data.length, 0, 0, 0) + data + '\0'.repeat(data.length % 2)
const webp = (...parts: string[]) => riff('RIFF', `WEBP${parts.join('')}`)
/**
 * The flags 8 and 4 tell of EXIF and XMP, 2 of movement: 0b1110 becomes 0b0010 where side 1 needs
 * no note.
 */
const facts = (flags: number) => riff('VP8X', signs(flags) + '\0'.repeat(9))

/**
 * The 0x80 at byte 10 announces a table of 3 * 2 ** 1 = 6 bytes, which `colour` fills.
 */
const gif = (...parts: string[]) => `GIF89a\x01\0\x01\0\x80\0\0colour${parts.join('')};`
const remark = (name: string, text: string) => `!\xff\x0b${name}${signs(text.length)}${text}\0`
const frame = '!\xf9\x04\0\0\0\0\0,\0\0\0\0\x01\0\x01\0\0\x02\x02\x44\x01\0'

test.each<[kind: string, sent: string, bare: string, moves?: boolean]>([
  [
    'JPEG',
    [
      '\xff\xd8',
      segment(0xe0, 'JFIF\0'),
      segment(0xe1, `Exif\0\0${notes(6)}`),
      segment(0xe1, `http://ns.adobe.com/xap/1.0/\0${place}`),
      segment(0xe2, 'ICC_PROFILE\0'),
      segment(0xfe, place),
      `${dots}\xff\xd9${place}`,
    ].join(''),
    [
      '\xff\xd8',
      segment(0xe0, 'JFIF\0'),
      segment(0xe1, `Exif\0\0${kept}`),
      segment(0xe2, 'ICC_PROFILE\0'),
      `${dots}\xff\xd9`,
    ].join(''),
  ],
  [
    'PNG',
    [
      '\x89PNG\r\n\x1a\n',
      chunk('IHDR', 'head'),
      chunk('acTL', 'two'),
      chunk('eXIf', notes(6)),
      chunk('iTXt', place),
      chunk('IDAT', 'dots'),
      chunk('fdAT', 'dots'),
      chunk('IEND', ''),
      place,
    ].join(''),
    [
      '\x89PNG\r\n\x1a\n',
      chunk('IHDR', 'head'),
      chunk('acTL', 'two'),
      chunk('eXIf', kept, '\xd6\x67\x4b\x69'),
      chunk('IDAT', 'dots'),
      chunk('fdAT', 'dots'),
      chunk('IEND', ''),
    ].join(''),
    true,
  ],
  [
    'moving WebP',
    webp(facts(0b1110), riff('ANIM', 'x'), riff('ANMF', 'dots'), riff('EXIF', notes(1)), riff('XMP ', place)),
    webp(facts(0b0010), riff('ANIM', 'x'), riff('ANMF', 'dots')),
    true,
  ],
  [
    'WebP that lies on its side',
    webp(facts(0b1000), riff('VP8 ', 'dots'), riff('EXIF', notes(6))),
    webp(facts(0b1000), riff('VP8 ', 'dots'), riff('EXIF', kept)),
  ],
  [
    'GIF',
    gif(remark('NETSCAPE2.0', '\x01\0\0'), remark('XMP DataXMP', place), frame, '!\xfe\x03ZZ!\0', frame),
    gif(remark('NETSCAPE2.0', '\x01\0\0'), frame, frame),
    true,
  ],
])('a %s keeps its dots, and which side is up', async (_, sent, bare, moves = false) => {
  const result = await withoutNotes(new File([bytesOf(sent)], '家.jpg'))
  expect(new Uint8Array(await result!.file.arrayBuffer())).toEqual(bytesOf(bare))
  expect(result!.moves).toBe(moves)
})

test('what is no picture, or breaks off, is drawn anew or refused', async () => {
  const read = (text: string) => withoutNotes(new Blob([bytesOf(text)]))
  // The first three match no reader. The last is taken for a JPEG, and given up at the kind 0x01,
  // which is below 0xc0.
  for (const text of ['', '%PDF-1.7', 'RIFF\0\0\0\0WAVE', '\xff\xd8\xff\x01nothing'])
    expect(await read(text)).toBe(undefined)
  // These break off behind a known beginning. It only matters that reading them doesn't throw.
  for (const text of ['\xff\xd8\xff\xe1\xff', 'GIF89a', '\x89PNG', 'RIFF\0\0\0\0WEBPVP8X']) await read(text)
})
