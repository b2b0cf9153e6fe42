import { ref, shallowRef } from 'vue'
import type { Data } from '@/api'
import { msg } from '@/corvex'
import { notify, whileLoading } from '@/platform/feedback'
import { holdTaps } from '@/platform/motion'
import { call, ok } from '@/platform/request'
import { useOnce } from '@/ui/forms/once'

/** Finds an account by the ID that friends know it by, for `<FoundAccount>` to confirm. */
export function useAccountCheck({ checked = true } = {}) {
  const wxId = ref('')
  /** With the ID that it was found by, whatever is typed meanwhile. */
  const found = shallowRef<Data<'POST /corvex/user/checkWxId'> & { wxId: string }>({ wxId: '' })
  const asking = ref(false)

  const [check, checking] = useOnce(async () => {
    const typed = wxId.value
    if (checked && !typed) return msg('请输入DovenaID')
    const reply = await whileLoading('验证中', call('POST /corvex/user/checkWxId', { wxId: typed }))
    if (!ok(reply)) return
    found.value = { ...reply.data, wxId: typed }
    if (!reply.data?.id) return notify('填写id不存在，请核实后重新输入')
    asking.value = true
    holdTaps(800)
  })
  return { wxId, found, asking, check, checking }
}
