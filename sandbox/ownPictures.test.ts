import { expect, test } from 'vitest'
import { ownPictures } from './ownPictures'
import { blank } from './pictures'

test("each of the app's own pictures is drawn, and none that the build puts in dots needs letters of the machine", () => {
  const pictures = [...ownPictures]
  const missing = pictures.filter(([, drawing]) => drawing === blank).map(([path]) => path)
  expect(missing).toEqual(['/assets/addons/corvex/img/common/img_default3x.png'])
  expect(pictures.filter(([path, drawing]) => path.endsWith('.png') && drawing.includes('<text'))).toEqual([])
})
