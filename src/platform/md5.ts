const shifts = [
  [7, 12, 17, 22],
  [5, 9, 14, 20],
  [4, 11, 16, 23],
  [6, 10, 15, 21],
]
const sines = Int32Array.from({ length: 64 }, (_, step) => 2 ** 32 * Math.abs(Math.sin(step + 1)))

/**
 * The digest that the server's signatures are made of, in hex. It comes twice with every first load, in the document and
 * in the app, and packages for it weigh four times as much.
 */
export function md5(text: string) {
  const bytes = new TextEncoder().encode(text)
  // Behind the text come a single bit, zeros, and the length in bits at the end of the last block.
  const words = new Int32Array((((bytes.length + 8) >> 6) + 1) * 16)
  const put = (byte: number, at: number) => (words[at >> 2]! |= byte << ((at % 4) * 8))
  bytes.forEach(put)
  put(0x80, bytes.length)
  words[words.length - 2] = bytes.length * 8

  const state = Int32Array.of(0x67452301, 0xefcdab89, 0x98badcfe, 0x10325476)
  for (let block = 0; block < words.length; block += 16) {
    let [a, b, c, d] = state as unknown as [number, number, number, number]
    for (let step = 0; step < 64; step++) {
      const round = step >> 4
      const mixed = [(b & c) | (~b & d), (b & d) | (c & ~d), b ^ c ^ d, c ^ (b | ~d)][round]!
      const word = [step, 5 * step + 1, 3 * step + 5, 7 * step][round]! % 16
      const sum = (a + mixed + sines[step]! + words[block + word]!) | 0
      const shift = shifts[round]![step % 4]!
      a = d
      d = c
      c = b
      b = (b + ((sum << shift) | (sum >>> (32 - shift)))) | 0
    }
    ;[a, b, c, d].forEach((part, at) => (state[at]! += part))
  }
  return Array.from(new Uint8Array(state.buffer), byte => byte.toString(16).padStart(2, '0')).join('')
}
