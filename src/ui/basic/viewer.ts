import { oss } from '@/corvex'
import { previewPictures } from '@/platform/preview'

/** Shows pictures whole, by their paths on the storage and beginning with one of them. */
export const viewPictures = (paths: string[], first = 0) =>
  previewPictures(
    paths.map(path => oss(path, 500)),
    first,
  )
