import { useMember } from '@/components/user/member'
import { onPullDownRefresh, onShow } from '@/platform/page'
import { drawn } from '@/platform/wait'
import { usePopups } from './popups'

/** What home pages do at every visit: they renew what they show, with `load`, and then tell what interrupts. */
export function useVisits(load: () => Promise<unknown>) {
  const { userinfo, refresh } = useMember()
  const popups = usePopups()

  async function update() {
    const [record] = await Promise.all([userinfo.value && refresh(), load()])
    if (record) popups.raise('phone', !record.mobile)
  }

  onPullDownRefresh(update)
  onShow(async () => {
    // What is known already shows first.
    await drawn()
    if (document.fullscreenElement) void document.exitFullscreen()
    await update()
    // Whatever interrupts comes last.
    if (userinfo.value) popups.look()
  })
  return { userinfo, popups }
}
