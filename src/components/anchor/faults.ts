import type { CameraFault } from '@/platform/camera'

/** What keeps an anchor from being on air, what helps, and what the button says that tries it again. */
export const faults: Record<
  CameraFault | 'stalled' | 'paused',
  [title: string, advice: string, again?: string]
> = {
  refused: ['无法使用摄像头和麦克风', '请在手机或浏览器的设置中允许使用，然后重试', '重试'],
  missing: ['没有找到摄像头或麦克风', '请连接后重试', '重试'],
  busy: ['摄像头或麦克风已中断', '可能正被其他应用或通话占用，请关闭后重试', '重试'],
  unable: ['当前浏览器不支持直播', '请更新系统，或换用最新版浏览器打开'],
  paused: ['直播已暂停', '页面刚刚刷新过，观众还在直播间等您', '继续直播'],
  stalled: ['直播画面没有送达', '请检查网络，然后重新开播', '重新开播'],
}
