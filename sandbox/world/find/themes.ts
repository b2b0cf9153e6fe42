import type { World } from '..'
import type { Theme } from '../../../src/api/profile'

/** What somebody has laid behind the head of their profile. */
export interface Ground {
  user: number
  image: string
  color: string
}

const plain = { image: '', color: '#e9dacd' }

export const groundOf = (world: World, user: number) =>
  world.grounds.find(ground => ground.user === user) ?? plain

export function layGround(world: World, ground: Ground) {
  world.grounds = [...world.grounds.filter(({ user }) => user !== ground.user), ground]
}

/** The drawings are clear, so that their colour shows. */
const library: [name: string, color: string, icons: string][] = [
  ['春山', '#3f8f67', 'leaf-fluttering-in-wind/mountain/teapot'],
  ['晚霞', '#d9573b', 'sun-behind-cloud/wind-chime/maple-leaf'],
  ['深海', '#2b5fb8', 'spouting-whale/water-wave/tropical-fish'],
  ['葡萄', '#7a4bb3', 'grapes/sparkles/crescent-moon'],
  ['橘子汽水', '#e07b1a', 'tangerine/tropical-drink/sun'],
  ['桃花', '#d2567f', 'cherry-blossom/butterfly/hibiscus'],
  ['夜跑', '#39424e', 'running-shoe/star/full-moon'],
  ['红包', '#d4311f', 'red-envelope/coin/firecracker'],
]

export const themes = library.map(([name, color, icons], index): Theme => ({
  id: index + 1,
  name,
  color,
  image: `/demo/theme/${icons}.svg`,
}))
