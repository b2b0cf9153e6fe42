/*
 * Makes a random landscape as a function from a point to its colour. The random choices are made
 * once, when landscape is called; after that a point has the same colour however often it is
 * asked, so pieces cut from one scene match. Water is drawn by asking for the land above it,
 * mirrored.
 */
import { type Colour, mix, type Scene } from './png'

/**
 * Splits 0x6fb1e8 into 111, 177 and 232.
 */
const colour = (hex: number): Colour => [hex >> 16, (hex >> 8) & 255, hex & 255]

/** Sky above and at the horizon, sun, hills far and near. */
const lights = [
  [0x6fb1e8, 0xe6f3fb, 0xfff6d8, 0x8fb8a8, 0x4f8f72],
  [0x7a8fd6, 0xffd3b0, 0xfff0d0, 0xa88aa8, 0x6b5a86],
  [0xff9a6a, 0xffe2ae, 0xfffbe8, 0xc98a78, 0x8a5560],
  [0x58b7c4, 0xe9f6dc, 0xffffff, 0x7fb59a, 0x3c8a78],
].map(palette => palette.map(colour)) as unknown as [Colour, Colour, Colour, Colour, Colour][]

const white: Colour = [255, 255, 255]

/**
 * A lake below hills, with the sun and a boat: which way is up shows at once. The middle is 0, 0; up to 1 above and
 * below it.
 */
export function landscape(random = Math.random): Scene {
  const [sky, haze, sun, far, near] = lights[Math.floor(random() * lights.length)]!
  const [a, b, c] = [random() * 6, random() * 6, random() * 6]
  const shore = 0.22
  const sunX = (random() - 0.5) * 1.1
  const sunY = -0.42 - random() * 0.14
  const boat = (random() < 0.5 ? -1 : 1) * (0.3 + random() * 0.3)

  // y grows downwards, so subtracting lifts a ridge. The near one stays between -0.04 and 0.22,
  // and so never sinks below the shore.
  const farRidge = (x: number) => shore - 0.3 - 0.12 * Math.sin(x * 2.6 + a) - 0.05 * Math.sin(x * 6.5 + b)
  const nearRidge = (x: number) => shore - 0.13 - 0.1 * Math.sin(x * 2.1 + c) - 0.03 * Math.sin(x * 8 + a)

  function above(x: number, y: number): Colour {
    // The near hills are tested first, as they hide the far ones, and both hide the sun.
    if (y > nearRidge(x)) return mix(near, haze, (shore - y) * 0.4)
    if (y > farRidge(x)) return mix(far, haze, (y + 0.4) * 0.6)
    const light = Math.hypot(x - sunX, y - sunY)
    const air = mix(sky, haze, (y + 1) / 1.15)
    return light < 0.15 ? sun : mix(air, sun, 0.75 * Math.exp((0.15 - light) * 5))
  }

  return (x, y) => {
    // Measured from the boat, with up growing towards the sky; it is tested before land and water
    // because it stands in front.
    const [across, up] = [x - boat, shore + 0.22 - y]
    if (up > 0.03 && up < 0.36 && across > -0.015 && across < (0.36 - up) * 0.55) return white
    if (up > 0.05 && up < 0.3 && across < -0.04 && across > (up - 0.3) * 0.5) return mix(white, haze, 0.6)
    if (up > -0.06 && up < 0.01 && Math.abs(across) < 0.2 + up * 0.9) return [214, 84, 52]
    if (y < shore) return above(x, y)
    const wave = Math.sin(y * 90 + Math.sin(x * 7) * 1.5) * 0.03
    // A point 0.2 below the shore shows what is 0.18 above it, shifted sideways by the wave and
    // tinted with sky.
    return mix(above(x + wave, shore - (y - shore) * 0.9), sky, 0.3 + wave * 3)
  }
}
