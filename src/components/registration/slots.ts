import { shallowReactive } from 'vue'
import type { StoredFile } from '@/api/common'
import type { Paper, Slot } from '@/api/registration'
import { pickPictures, uploadPaper } from '@/platform/files'
import { crop } from '@/platform/pictures'
import { call } from '@/platform/request'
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
  take: (place: Name, stored: StoredFile) => void
}

/** Places for one picture each, which goes to the server as soon as it is chosen. */
export function usePlaces<Name extends string>({ codeOf, prepare, take }: Places<Name>) {
  /** What has been chosen and is on its way. */
  const coming = shallowReactive<Record<string, string | undefined>>({})
  const arrivals = new Set<Promise<unknown>>()

  function store(...picture: Parameters<typeof uploadPaper>) {
    const arrival = uploadPaper(...picture).finally(() => arrivals.delete(arrival))
    arrivals.add(arrival)
    return arrival
  }

  async function fill(place: Name) {
    const [file] = await pickPictures('album', false)
    const photo = file && prepare ? await prepare(file, place) : file
    if (!photo) return
    // Of two pictures for one place the one chosen last counts, whichever arrives first.
    const mine = (coming[place] = URL.createObjectURL(photo))
    const stored = await store(photo, codeOf(place), file!.size)
    URL.revokeObjectURL(mine)
    if (coming[place] !== mine) return
    delete coming[place]
    if (stored) take(place, stored)
  }

  /** Waits for what is on its way. Has all of it come? */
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
  async function recognise(slot: Slot, url: string) {
    const type = kindOf(slot)
    if (type === undefined) return
    const picture = paper()[slot]
    const { code, data } = await call('POST /ocr/recognize', { type, url })
    if (code !== 1 || paper()[slot] !== picture) return
    const fields = fieldsFrom(slot, data)
    read(slot, fields)
    Object.assign(paper(), fields)
  }

  return usePlaces<Slot>({
    codeOf: slot => codes[slot],
    prepare: async (photo, slot) =>
      crops && slot === 'store_header_pic' ? crop(photo, { size: 550 }) : photo,
    take(slot, { file_id, url, fullurl }) {
      Object.assign(paper(), { [slot]: file_id, [`${slot}_image`]: url })
      void recognise(slot, fullurl)
    },
  })
}
