// The app's own pictures lie on the storage. The build draws them all, also those of `json/emotions.json`:
// see `scripts/storage.ts`.

/** By folder. They are drawings, and those with words leave the letters to the phone. */
export const drawings = {
  board: ['business', 'figures', 'mentor', 'shelf', 'software'],
  cover: [
    'adviser',
    'alliance',
    'business',
    'class-a',
    'class-b',
    'class-c',
    'coaching',
    'figures',
    'on-air',
    'packets',
    'region',
    'sets',
    'shelf',
    'street',
    'visiting',
  ],
  emoji: ['speech-balloon'],
  face: ['girl-light', 'man-light', 'woman-curly-hair-light', 'woman-light'],
  'goods/dress': ['0', '2'],
  strip: ['alliance', 'business', 'street'],
} as const

/** Made of dots: the cards of WeChat show no others. */
export const photos = {
  common: ['img_default3x', 'logo', 'mask'],
  qrcode: ['logo'],
  share: [
    'budget_takeout',
    'dividend',
    'dy',
    'gift-card',
    'jd',
    'newlink_banner',
    'partner',
    'pdd',
    'phone_bill',
    'power',
    'red-packet',
    'rent',
    'subsidy',
    'tb',
    'travel_discounts',
  ],
} as const

/** Stands for articles and lessons. */
export const schoolPicture = '/uploads/20250415/2601c8b99c74a46232987eeb39304d8d.png'

type Paths<Folders extends Record<string, readonly string[]>, Type extends string> = {
  [Folder in keyof Folders & string]: `/${Folder}/${Folders[Folder][number]}.${Type}`
}[keyof Folders & string]

export type Photo = Paths<typeof photos, 'png'>
export type OwnPicture = Photo | Paths<typeof drawings, 'svg'>
export type Cover = (typeof drawings)['cover'][number]
export type Face = (typeof drawings)['face'][number]
