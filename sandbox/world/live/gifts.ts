import type { Gift } from '../../../src/api/live'

const catalogue = [
  ['heart', '小心心', 'red-heart', 1],
  ['rose', '玫瑰花', 'rose', 10],
  ['tea', '一盏好茶', 'teacup-without-handle', 30],
  ['lollipop', '棒棒糖', 'lollipop', 66],
  ['cake', '生日蛋糕', 'birthday-cake', 99],
  ['crown', '皇冠', 'crown', 299],
  ['car', '跑车', 'racing-car', 520],
  ['rocket', '火箭', 'rocket', 1000],
] as const

/** What can be given in a live room. The animations stand in `sandbox/effects`. */
export const gifts: Gift[] = catalogue.map(([effect, name, icon, price], index) => ({
  ...{ id: index + 1, name, price },
  image: `/demo/emoji/${icon}.svg`,
  effects_file: `/demo/effect/${effect}.svga`,
}))
