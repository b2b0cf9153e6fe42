import { crc32, deflateSync } from 'node:zlib'

const number = (value: number) => {
  const bytes = Buffer.alloc(4)
  bytes.writeUInt32BE(value)
  return bytes
}

function chunk(type: string, data: Buffer) {
  const body = Buffer.concat([Buffer.from(type, 'latin1'), data])
  return Buffer.concat([number(data.length), body, number(crc32(body))])
}

type Colour = [red: number, green: number, blue: number]

/** A picture of few colours, given by their places in the palette, dot by dot. */
export const png = (rows: number[][], palette: Colour[]) =>
  Buffer.concat([
    Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'),
    // 8 bits a dot, each the place of a colour.
    chunk('IHDR', Buffer.from([...number(rows[0]!.length), ...number(rows.length), 8, 3, 0, 0, 0])),
    chunk('PLTE', Buffer.from(palette.flat())),
    // Each row says first that it stands there as it is.
    chunk('IDAT', deflateSync(Buffer.from(rows.flatMap(row => [0, ...row])))),
    chunk('IEND', Buffer.alloc(0)),
  ])
