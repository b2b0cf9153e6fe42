import { shallowReactive } from 'vue'
import type { StoredFile } from '@/api/common'
import type { Paper, Slot } from '@/api/registration'
import { pickPictures, uploadPaper } from '@/platform/files'
import { crop } from '@/platform/pictures'
import { call } from '@/platform/request'
import { wait } from '@/platform/wait'
import { fieldsFrom, kindOf } from './recognition'

/** What the server calls each picture. */
const codes: Record<Slot, string> = {
  store_header_pic: 'F22',
  online_company_pic: 'F99',
  online_company_area_pic: 'F100',
  store_cashier_desk_pic: 'F105',
  store_indoor_pic: 'F24',
  license_pic: 'F07',
  legal_cert_front_pic: 'F02',
  legal_cert_back_pic: 'F03',
  settle_cert_front_pic: 'F02',
  settle_cert_back_pic: 'F03',
  reg_acct_pic: 'F08',
  settle_card_front_pic: 'F13',
  auth_enturst_pic: 'F520',
}

interface Places<Name extends string> {
  codeOf: (place: Name) => string
  /** What becomes of a photo before it is sent. None when the user thinks better of it. */
  prepare?: (photo: File, place: Name) => Promise<Blob | undefined>
  /** Puts it into the form, with what can be read on it. */
  take: (place: Name, stored: StoredFile) => unknown
}

/** Places for one picture each, which goes to the server as soon as it is chosen. */
export function usePlaces<Name extends string>({ codeOf, prepare, take }: Places<Name>) {
  /** What has been chosen and is on its way. */
  const coming = shallowReactive<Record<string, string | undefined>>({})
  const arrivals = new Set<Promise<unknown>>()

  function follow<T>(work: Promise<T>) {
    const arrival = work.finally(() => arrivals.delete(arrival))
    arrivals.add(arrival)
    return arrival
  }
  const store = (...picture: Parameters<typeof uploadPaper>) => follow(uploadPaper(...picture))

  async function fill(place: Name) {
    const [file] = await pickPictures('album', false)
    const photo = file && prepare ? await prepare(file, place) : file
    if (!photo) return
    const mine = (coming[place] = URL.createObjectURL(photo))

    async function bring() {
      const stored = await uploadPaper(photo!, codeOf(place), file!.size)
      URL.revokeObjectURL(mine)
      // Of two pictures for one place the one chosen last counts, whichever arrives first.
      if (coming[place] !== mine) return true
      delete coming[place]
      if (stored) await take(place, stored)
      return Boolean(stored)
    }
    await follow(bring())
  }

  /** Waits for what is on its way, and until it has been read. Has all of it come? */
  const arrived = async () => (await Promise.all(arrivals)).every(Boolean)

  return { coming, fill, store, arrived }
}

/**
 * The single pictures of a registration, which fill in what can be read on them. `crops` lets people cut the shop front, and
 * `read` hears what the form is about to take.
 */
export function useSlots(
  paper: () => Paper,
  { crops, read }: { crops: boolean; read: (slot: Slot, fields: Partial<Paper>) => void },
) {
  /** What stood in the form when each photo was chosen. */
  const before: Partial<Record<Slot, Paper>> = {}

  async function recognise(slot: Slot, url: string) {
    const type = kindOf(slot)
    if (type === undefined) return
    const picture = paper()[slot]
    // People go on only when it has been read: what takes longer, they type.
    const reply = await Promise.race([call('POST /ocr/recognize', { type, url }), wait(10_000)])
    // Another photo may have been chosen meanwhile.
    if (reply?.code !== 1 || places.coming[slot] || paper()[slot] !== picture) return
    const fields = fieldsFrom(slot, reply.data)
    // What was typed meanwhile is newer.
    for (const name of Object.keys(fields) as (keyof Paper)[])
      if (paper()[name] !== before[slot]![name]) delete fields[name]
    read(slot, fields)
    Object.assign(paper(), fields)
  }

  const places = usePlaces<Slot>({
    codeOf: slot => codes[slot],
    async prepare(photo, slot) {
      before[slot] = { ...paper() }
      return crops && slot === 'store_header_pic' ? crop(photo, { size: 550 }) : photo
    },
    take(slot, { file_id, url, fullurl }) {
      Object.assign(paper(), { [slot]: file_id, [`${slot}_image`]: url })
      return recognise(slot, fullurl)
    },
  })
  return places
}
