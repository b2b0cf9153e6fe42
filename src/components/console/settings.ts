import { computed, reactive, ref, toRef, watch } from 'vue'
import type { StoredSetting, StoreSetting } from '@/api/console'
import { msg } from '@/corvex'
import { whileLoading } from '@/platform/feedback'
import { uploadStorePicture } from '@/platform/files'
import { call, ok } from '@/platform/request'
import { useDraft } from '@/ui/forms/draft'
import { askBeforeLeaving } from '@/ui/forms/leaving'
import { useDone } from '@/ui/forms/done'
import { useOnce } from '@/ui/forms/once'
import { type Pictures, usePictures } from '@/ui/forms/pictures'
import { useLoad } from '@/ui/lists/load'
import { rateOf } from './rates'

export type Changes = Partial<StoreSetting>
/** What can't be left empty, and what is said then. */
export type Needed = [name: keyof StoredSetting, said: string][]
type Album = 'avatar' | 'group_qrcode' | 'store_environment'

const listOf = (pictures: string | string[] = []) => [pictures].flat().filter(Boolean)

/**
 * What a store tells about itself, with the changes that its owner makes. They lie over the record, whichever comes first,
 * and only they are sent. `said` is said then, instead of what the server says.
 */
export function useSettings(albums: { [Name in Album]?: number }, needed: Needed, said?: string) {
  const record = useLoad(() => call('GET /Manage/setting', {}))
  const changes = ref<Changes>({})
  const change = (facts: Changes) => (changes.value = { ...changes.value, ...facts })
  const stored = computed(() => ({
    ...(record.data ?? ({} as StoredSetting)),
    rate: rateOf(record.data?.discount) ?? ('' as const),
  }))
  const form = computed(() => ({ ...stored.value, ...changes.value }))
  const isChanged = (name: string) =>
    String(form.value[name as keyof Changes]) !== String(stored.value[name as keyof Changes])

  const names = Object.keys(albums) as Album[]
  const pictures = reactive(
    Object.fromEntries(
      names.map(name => [name, usePictures(albums[name]!, [], { store: uploadStorePicture })]),
    ) as Record<Album, Pictures>,
  )
  /** With what the albums were filled. Where nothing was changed, they follow the record, also after a reload. */
  const before = ref<Partial<Record<Album, string[]>>>({})
  useDraft([changes, before, ...names.map(name => toRef(pictures[name], 'kept'))])
  /** One that was sent stays so: it may have arrived without an answer. */
  const isTouched = (name: Album) =>
    name in changes.value ||
    String(pictures[name].items.map(({ preview }) => preview)) !== String(before.value[name] ?? [])
  watch(
    () => record.data,
    data => {
      for (const name of names) {
        const kept = listOf(data?.[name])
        if (!isTouched(name)) pictures[name].kept = kept
        before.value[name] = kept
      }
    },
  )

  /** What has become of the albums; nothing when a picture got lost. */
  async function pictured(): Promise<Changes | undefined> {
    const facts: Changes = {}
    for (const name of names.filter(isTouched)) {
      const urls = await pictures[name].urls()
      if (!urls) return
      Object.assign(facts, { [name]: name === 'store_environment' ? urls : (urls[0] ?? '') })
    }
    return facts
  }

  let isKept = false
  askBeforeLeaving(() => !isKept && (Object.keys(changes.value).some(isChanged) || names.some(isTouched)))
  const done = useDone()
  const [submit, submitting] = useOnce(async () => {
    const facts = await pictured()
    if (!facts) return
    const whole = { ...form.value, ...facts }
    const missing = needed.find(([name]) => !String(whole[name] ?? ''))
    if (missing) return msg(missing[1])
    change(facts)
    const reply = await whileLoading('提交中', call('POST /Manage/setting', changes.value))
    if (!ok(reply)) return
    isKept = true
    await done(said || reply.msg || '提交成功', 1000)
  })

  return { record, form, change, pictures, submit, submitting }
}

export type Settings = ReturnType<typeof useSettings>
