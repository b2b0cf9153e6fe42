import { reactive } from 'vue'
import { mostPictures } from '@/api/common'
import { toast, whileLoading } from '@/platform/feedback'
import { pickPictures, uploadFile } from '@/platform/files'

export interface Picture {
  /** Shows at once, while it is still on its way to the server. */
  preview: string
  /** Where the server keeps it. */
  url?: string
  arrival?: Promise<unknown>
}

const arrived = (urls: string[]) => urls.map((url): Picture => ({ preview: url, url }))

/**
 * Pictures that go along with a form: `<PictureField :pictures />` shows them and takes more, up to `most`. With
 * `loose`, one choice may bring more than that, up to what the server takes. `store` puts them elsewhere than usual,
 * and tells their address.
 */
export function usePictures(
  most: number,
  kept: string[] = [],
  { loose = false, store = (file: File) => uploadFile(file, { quiet: true }) } = {},
) {
  const pictures = reactive({
    items: arrived(kept),
    most,

    /** Those that have arrived: `toRef(pictures, 'kept')` stands in a draft for them. */
    get kept() {
      return pictures.items.flatMap(({ url }) => url ?? [])
    },
    set kept(urls: string[]) {
      pictures.items = arrived(urls)
    },

    async add() {
      const limit = loose ? mostPictures : most
      const files = await pickPictures('album', limit - pictures.items.length > 1)
      // Another choice may have come first.
      const room = limit - pictures.items.length
      if (files.length > room) toast(`最多上传${limit}张`)
      for (const file of files.slice(0, room)) {
        pictures.items.push({ preview: URL.createObjectURL(file) })
        const picture = pictures.items.at(-1)!
        // One that has arrived mustn't cover what is said of another.
        picture.arrival = store(file).then(url => {
          picture.url = url
          if (!url) pictures.remove(picture)
        })
      }
    },

    remove(picture: Picture) {
      pictures.items = pictures.items.filter(item => item !== picture)
    },

    /**
     * The addresses to send, once all that were chosen have arrived; until then nothing changes on the page. There are none
     * when one has just failed: the user has been told, and wouldn't want to send the rest without it.
     */
    async urls() {
      const chosen = pictures.items
      await whileLoading('图片上传中', Promise.all(chosen.map(({ arrival }) => arrival)))
      if (chosen.every(({ url }) => url)) return pictures.kept
    },
  })
  return pictures
}

export type Pictures = ReturnType<typeof usePictures>
