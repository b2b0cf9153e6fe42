// Cameras note beside a picture where it was taken, and with what. Here it goes out without these notes, and is
// otherwise as it was: nothing is drawn anew. Each kind of file has its own parts, of which only those stay that make
// the picture.

type Bytes = Uint8Array<ArrayBuffer>

interface Bare {
  type: string
  parts: Bytes[]
  /** It has more than one picture. */ moves?: boolean
}

const viewOf = ({ buffer, byteOffset, byteLength }: Bytes) => new DataView(buffer, byteOffset, byteLength)
const textAt = (bytes: Bytes, at: number, length: number) =>
  String.fromCharCode(...bytes.subarray(at, at + length))

const joined = (...parts: (Bytes | number[])[]) => new Uint8Array(parts.flatMap(part => [...part]))
const bytesOf = (text: string) => [...text].map(sign => sign.charCodeAt(0))

/** Which side is up, the one note that is needed to show a picture: 1 where nothing says so. */
function sideUp(notes: Bytes) {
  const start = textAt(notes, 0, 4) === 'Exif' ? 6 : 0
  const view = viewOf(notes.subarray(start))
  const little = textAt(notes, start, 2) === 'II'
  try {
    const list = view.getUint32(4, little)
    for (let entry = 0; entry < view.getUint16(list, little); entry++) {
      const at = list + 2 + 12 * entry
      if (view.getUint16(at, little) === 0x0112) return view.getUint16(at + 8, little)
    }
  } catch {
    // Cut off, or no notes at all.
  }
  return 1
}

/** Notes that say nothing else. */
const sideNote = (side: number) =>
  side > 1 && side < 9
    ? joined(bytesOf('MM'), [0, 42, 0, 0, 0, 8, 0, 1, 1, 18, 0, 3, 0, 0, 0, 1, 0, side, 0, 0, 0, 0, 0, 0])
    : undefined

/** Where the next part of a JPEG file begins. */
function pastDots(bytes: Bytes, at: number) {
  const isDot = (byte = 0) => !byte || byte === 0xff || (byte & 0xf8) === 0xd0
  do at = bytes.indexOf(0xff, at) + 1
  while (at && isDot(bytes[at]))
  return at ? at - 1 : bytes.length
}

function jpeg(bytes: Bytes): Bare | undefined {
  const view = viewOf(bytes)
  const parts = [bytes.subarray(0, 2)]
  for (let at = 2; at + 4 <= bytes.length;) {
    const kind = bytes[at + 1]!
    if (bytes[at] !== 0xff || kind < 0xc0 || kind === 0xff) return
    // What follows the end is another picture, or a film.
    if (kind === 0xd9) break
    let end = at + 2 + view.getUint16(at + 2)
    const name = textAt(bytes, at + 4, 11)
    if (kind === 0xe1 && name.startsWith('Exif')) {
      const note = sideNote(sideUp(bytes.subarray(at + 4, end)))
      if (note) parts.push(joined([0xff, 0xe1, 0, note.length + 8], bytesOf('Exif\0\0'), note))
    }
    if (kind === 0xda) end = pastDots(bytes, end)
    const isNote = kind === 0xfe || (kind >= 0xe0 && kind <= 0xef)
    if (!isNote || /^(JFIF|ICC_PROFILE|Adobe)/.test(name)) parts.push(bytes.subarray(at, end))
    at = end
  }
  return { type: 'image/jpeg', parts: [...parts, joined([0xff, 0xd9])] }
}

/** The sum by which a part of a PNG file is checked. */
function sumOf(bytes: Bytes) {
  let sum = -1
  for (const byte of bytes) {
    sum ^= byte
    for (let bit = 0; bit < 8; bit++) sum = (sum >>> 1) ^ (sum & 1 && 0xedb88320)
  }
  return ~sum
}

function pngPart(name: string, data: Bytes) {
  const part = joined([0, 0, 0, 0], bytesOf(name), data, [0, 0, 0, 0])
  viewOf(part).setUint32(0, data.length)
  viewOf(part).setInt32(part.length - 4, sumOf(part.subarray(4, -4)))
  return part
}

function png(bytes: Bytes): Bare | undefined {
  const view = viewOf(bytes)
  const parts = [bytes.subarray(0, 8)]
  let moves = false
  for (let at = 8; at + 12 <= bytes.length;) {
    const end = at + 12 + view.getUint32(at)
    const name = textAt(bytes, at + 4, 4)
    moves ||= name === 'acTL'
    if (name === 'eXIf') {
      const note = sideNote(sideUp(bytes.subarray(at + 8, end - 4)))
      if (note) parts.push(pngPart(name, note))
    } else if (/^([A-Z]|(tRNS|gAMA|cHRM|sRGB|iCCP|cICP|sBIT|bKGD|pHYs|acTL|fcTL|fdAT)$)/.test(name))
      parts.push(bytes.subarray(at, end))
    if (name === 'IEND') break
    at = end
  }
  return { type: 'image/png', parts, moves }
}

function webp(bytes: Bytes): Bare | undefined {
  const view = viewOf(bytes)
  const head = bytes.slice(0, 12)
  const parts = [head]
  let facts: Bytes | undefined
  let note: Bytes | undefined
  for (let at = 12; at + 8 <= bytes.length;) {
    const size = view.getUint32(at + 4, true)
    const end = at + 8 + size + (size % 2)
    const name = textAt(bytes, at, 4)
    if (name === 'EXIF') note = sideNote(sideUp(bytes.subarray(at + 8, end)))
    else if (name === 'VP8X') parts.push((facts = bytes.slice(at, end)))
    else if (/^(VP8[ L]|ALPH|ANIM|ANMF|ICCP)$/.test(name)) parts.push(bytes.subarray(at, end))
    at = end
  }
  if (note) parts.push(joined(bytesOf('EXIF'), [note.length, 0, 0, 0], note))
  // It tells which notes there are.
  if (facts) facts[8] = (facts[8]! & ~0b1100) | (note ? 0b1000 : 0)
  viewOf(head).setUint32(
    4,
    parts.reduce((sum, { length }) => sum + length, -8),
    true,
  )
  return { type: 'image/webp', parts, moves: Boolean(facts && facts[8]! & 0b10) }
}

function gif(bytes: Bytes): Bare | undefined {
  /** Behind a table of colours, if there is one. */
  const pastColours = (at: number, facts: number) => (facts & 0x80 ? at + 3 * 2 ** ((facts & 7) + 1) : at)
  let at = pastColours(13, bytes[10]!)
  const parts = [bytes.subarray(0, at)]
  while (at < bytes.length && bytes[at] !== 0x3b) {
    const [kind, label] = [bytes[at], bytes[at + 1]]
    if (kind !== 0x21 && kind !== 0x2c) return
    let end = kind === 0x21 ? at + 2 : pastColours(at + 10, bytes[at + 9]!) + 1
    while (bytes[end]) end += bytes[end]! + 1
    end++
    // How often it is played is a remark of a program, too.
    const isNote =
      kind === 0x21 &&
      (label === 0xfe || (label === 0xff && !/^(NETSCAPE|ANIMEXTS)/.test(textAt(bytes, at + 3, 8))))
    if (!isNote) parts.push(bytes.subarray(at, end))
    at = end
  }
  return { type: 'image/gif', parts: [...parts, joined([0x3b])], moves: true }
}

/** A picture without what was noted beside it. None where that can't be told apart: such a one has to be drawn anew. */
export async function withoutNotes(file: Blob) {
  const bytes = new Uint8Array(await file.arrayBuffer())
  const head = textAt(bytes, 0, 12)
  const read =
    (head.startsWith('\xff\xd8\xff') && jpeg) ||
    (head.startsWith('\x89PNG') && png) ||
    (/^RIFF.{4}WEBP$/s.test(head) && webp) ||
    (head.startsWith('GIF8') && gif)
  const bare = read ? read(bytes) : undefined
  if (!bare) return
  const name = file instanceof File ? file.name : 'file'
  return { file: new File(bare.parts, name, { type: bare.type }), moves: Boolean(bare.moves) }
}
