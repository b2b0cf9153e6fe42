type Mix = (b: number, c: number, d: number) => number

/** What each of the four rounds mixes, how far it turns the result, and by which steps it goes through a block. */
const rounds: [mix: Mix, turns: number[], stride: number, first: number][] = [
  [(b, c, d) => (b & c) | (~b & d), [7, 12, 17, 22], 1, 0],
  [(b, c, d) => (b & d) | (c & ~d), [5, 9, 14, 20], 5, 1],
  [(b, c, d) => b ^ c ^ d, [4, 11, 16, 23], 3, 5],
  [(b, c, d) => c ^ (b | ~d), [6, 10, 15, 21], 7, 0],
]
const sines = Int32Array.from({ length: 64 }, (_, step) => 2 ** 32 * Math.abs(Math.sin(step + 1)))

/**
 * The digest that the server's signatures are made of, in hex. It comes twice with every first load, in the document and
 * in the app, and packages for it weigh four times as much.
 */
export function md5(text: string) {
  const bytes = new TextEncoder().encode(text)
  // Behind the text come a single bit, zeros, and the length in bits at the end of the last block.
  const padded = new Uint8Array((((bytes.length + 8) >> 6) + 1) * 64)
  padded.set(bytes)
  padded[bytes.length] = 0x80
  const words = new Int32Array(padded.buffer)
  words[words.length - 2] = bytes.length * 8

  const state = Int32Array.of(0x67452301, 0xefcdab89, 0x98badcfe, 0x10325476)
  for (let block = 0; block < words.length; block += 16) {
    let [a, b, c, d] = state as unknown as [number, number, number, number]
    for (let step = 0; step < 64; step++) {
      const [mix, turns, stride, first] = rounds[step >> 4]!
      const sum = (a + mix(b, c, d) + sines[step]! + words[block + ((stride * step + first) % 16)]!) | 0
      const turn = turns[step % 4]!
      a = d
      d = c
      c = b
      b = (b + ((sum << turn) | (sum >>> (32 - turn)))) | 0
    }
    ;[a, b, c, d].forEach((part, at) => (state[at]! += part))
  }
  return Array.from(new Uint8Array(state.buffer), byte => byte.toString(16).padStart(2, '0')).join('')
}
