import { appstc } from '@/corvex'
import table from '@/static/json/emotions.json'
import type { OwnPicture } from '@/static/pictures'

const picture = (icon: string) => appstc(`/emoji/${icon}.svg` as OwnPicture)

/** By category: what is typed for each and its picture. */
export const emotions = Object.entries(table).map(([category, icons]) => ({
  category,
  faces: Object.entries(icons).map(([name, icon]) => ({ phrase: `[${name}]`, icon: picture(icon) })),
}))

const icons = new Map(emotions.flatMap(({ faces }) => faces.map(({ phrase, icon }) => [phrase, icon])))

/** A text in pieces: codes of the table come with their picture, all else is text. */
export const piecesOf = (text: string) =>
  text
    .split(/(\[[^[\]()|]+\])/)
    .filter(Boolean)
    .map(piece => ({ text: piece, icon: icons.get(piece) }))
