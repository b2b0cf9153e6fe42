import { defineConfig, presetWind3, transformerDirectives } from 'unocss'
import * as palette from './src/palette.ts'

/** Lengths in rpx are 1/750 of the screen's width; the root font size is 100 of them. Class names stay. */
export const inRem = (css: string) =>
  css.replace(
    /([\d.]+)rpx\b(?![^{}]*\{)/g,
    (_, length: string) => `${String(Number(length) / 100).replace(/^0\./, '.')}rem`,
  )

// WebKit may end a bar a dot above the edge, and the page would show there. Its shadow covers that.
const atFoot =
  'fixed inset-x-0 bottom-0 z-10 bg-white border-0 border-t-0.5px border-solid border-line [box-shadow:0_1px_#fff]'

/** The looks of the app: palette, sizes and the few things that every page draws. Lengths in rpx, 750 across. */
export default defineConfig({
  presets: [presetWind3({ preflight: 'on-demand' })],
  transformers: [transformerDirectives()],
  postprocess: ({ entries }) => {
    // Colours say themselves how far one sees through them, so no variable has to.
    const seenThrough = new Map<string, string>()
    for (const entry of entries) {
      if (/^--un-(?!backdrop)\w+-opacity$/.test(entry[0])) {
        // Classes with "!" say so of this, too, and that has no place within a colour.
        seenThrough.set(entry[0], String(entry[1]).replace(' !important', ''))
        entry[1] = undefined
      } else if (typeof entry[1] === 'string')
        entry[1] = entry[1]
          .replace(/ \/ var\((--un-\w+-opacity)(?:, ([\d.]+))?\)/, (_, name: string, otherwise = '1') => {
            const opacity = seenThrough.get(name) ?? otherwise
            return opacity === '1' ? '' : ` / ${opacity}`
          })
          // Gradients are mixed as ever: by hue, a way to white would lead through green, and older browsers would draw none.
          .replace(' in oklch', '')
    }
  },
  content: { pipeline: { include: [/\.(vue|ts)($|\?)/] } },
  // Words of scripts, which would be classes as well.
  blocklist: ['resize', 'transform'],
  // The preset's own rule leaves room for other features of digits, in five variables of every element.
  rules: [['tabular-nums', { 'font-variant-numeric': 'tabular-nums' }]],
  theme: {
    colors: { ...palette },
  },
  shortcuts: {
    card: 'mx-24rpx mb-20rpx p-28rpx bg-white rounded-24rpx',
    'card-title': 'text-32rpx font-semibold text-ink',
    row: 'flex items-center min-h-88rpx gap-24rpx',
    'field-label': 'shrink-0 min-w-[var(--label,120rpx)] whitespace-nowrap text-second',
    // What is typed or chosen below its label.
    'field-box': 'box-border min-w-0 min-h-88rpx px-24rpx rounded-16rpx bg-ground text-28rpx',
    hairline: 'border-0 border-b-0.5px border-solid border-line',
    warm: 'bg-gradient-to-b from-wash via-#fff0e7 to-ground',
    // The same behind the head of a page that may be long. It begins to fade below the title bar, which is of one colour.
    'warm-head':
      'warm [--un-gradient-from-position:--bar-height]! min-h-full bg-ground bg-[length:100%_760rpx] bg-no-repeat',
    // What answers an older question while the next answer is on its way.
    outdated: 'op-50 transition-opacity duration-200 delay-150',
    // A title bar on such a page: what moves below it stays out of sight.
    'warm-bar': 'bg-wash!',
    // Reaches up behind a floating title bar.
    'behind-bar': '-mt-[--bar-height] pt-[--bar-height]',
    button:
      'flex items-center justify-center gap-8rpx h-84rpx px-40rpx rounded-full border-none text-30rpx font-semibold text-white whitespace-nowrap disabled:op-50',
    'button-main': 'button bg-gradient-to-r from-bright to-alarm',
    'button-second': 'button bg-gradient-to-r from-#ffb02e to-#ff8f1f',
    // Beside another one, for who thinks better of it.
    'button-quiet': 'button bg-ground text-second!',
    // Easier to hit than it looks.
    'wide-touch': 'relative before:content-empty before:absolute before:inset-x-0 before:-inset-y-18rpx',
    'button-small':
      'wide-touch flex items-center justify-center h-56rpx px-26rpx rounded-full border-1px border-solid border-brand bg-transparent text-26rpx text-brand whitespace-nowrap disabled:op-50',
    'button-icon': 'grid place-items-center w-80rpx h-80rpx',
    'button-plain': 'button-small border-#ddd text-second',
    chip: 'relative inline-flex items-center max-w-full h-64rpx px-28rpx rounded-full bg-ground text-26rpx whitespace-nowrap after:absolute after:-inset-8rpx after:content-empty',
    // For members.
    'gold-ground': `text-gold bg-[radial-gradient(circle_at_88%_-20%,#b98a4a66,transparent_55%),linear-gradient(120deg,#3f312b,${palette.gold.darker})] shadow-[0_12rpx_32rpx_#5a2d1a33]`,
    'gold-leaf': 'bg-gradient-to-r from-#fbe6bd to-#ecc381 text-#4a2f1a',
    // White signs on a picture that may be light. It belongs on what holds an icon, which cuts off a shadow of its own.
    'on-picture': '[filter:drop-shadow(0_0_3px_#000a)]',
    tile: 'relative grid justify-items-center gap-8rpx pt-24rpx pb-18rpx rounded-20rpx bg-[linear-gradient(160deg,var(--un-gradient-from),var(--un-gradient-to))] text-26rpx font-semibold',
    // In a text that ends after some lines, WebKit counts the one in a box as well. So it is no box there.
    tag: 'inline-flex items-center h-34rpx px-8rpx rounded-8rpx text-22rpx whitespace-nowrap [[class*=line-clamp]_&]:(inline py-1rpx)',
    'tag-shop': 'tag text-white bg-gradient-to-r from-bright to-alarm',
    // WebKit loses some edges of so thin a border in a text.
    'tag-line': `tag text-alarm [box-shadow:inset_0_0_0_0.5px_var(--edge,${palette.alarm}80)]`,
    badge:
      'absolute grid place-items-center min-w-32rpx h-32rpx px-8rpx box-border rounded-full bg-alarm text-20rpx font-semibold text-white',
    'bottom-bar': `${atFoot} pb-[env(safe-area-inset-bottom)]`,
    // With what there is to do on the page.
    'button-bar': `${atFoot} px-24rpx pt-16rpx pb-[calc(16rpx+env(safe-area-inset-bottom))]`,
  },
})
