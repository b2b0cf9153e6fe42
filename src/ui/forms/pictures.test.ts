import { beforeEach, expect, test, vi } from 'vitest'
import * as files from '@/platform/files'
import { wait } from '@/platform/wait'
import { usePictures } from './pictures'

const choose = (count: number) =>
  vi.spyOn(files, 'pickPictures').mockResolvedValue(Array(count).fill(new File([], 'a.png')))

beforeEach(() => {
  URL.createObjectURL = () => 'blob:1'
  vi.spyOn(files, 'uploadFile').mockResolvedValue('/a.png')
})

test('a form waits for its pictures, and is not sent without one that has failed', async () => {
  choose(2)
  vi.mocked(files.uploadFile).mockReturnValueOnce(wait(5).then(() => undefined))
  const pictures = usePictures(8)
  await pictures.add()
  expect(await pictures.urls()).toBeUndefined()
  expect(await pictures.urls()).toEqual(['/a.png'])
})

test.each([
  [{}, 8],
  [{ loose: true }, 20],
])('with %o a choice of 30 pictures brings %i', async (how, count) => {
  choose(30)
  const pictures = usePictures(8, [], how)
  await pictures.add()
  expect(pictures.items).toHaveLength(count)
})
