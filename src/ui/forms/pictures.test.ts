import { expect, test, vi } from 'vitest'
import * as files from '@/platform/files'
import { wait } from '@/platform/wait'
import { usePictures } from './pictures'

test('a form waits for its pictures, and is not sent without one that has failed', async () => {
  URL.createObjectURL = () => 'blob:1'
  vi.spyOn(files, 'pickPictures').mockResolvedValue([new File([], 'a.png'), new File([], 'b.png')])
  const uploads = vi.spyOn(files, 'uploadFile').mockResolvedValue('/a.png')
  uploads.mockReturnValueOnce(wait(5).then(() => undefined))
  const pictures = usePictures(8)
  await pictures.add()
  expect(await pictures.urls()).toBeUndefined()
  expect(await pictures.urls()).toEqual(['/a.png'])
})
