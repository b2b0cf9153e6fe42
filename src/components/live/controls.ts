import { onScopeDispose, reactive } from 'vue'

const events = ['timeupdate', 'durationchange', 'play', 'pause', 'volumechange', 'ratechange']

/** How a video plays, and what can be done to it. */
export function useControls(video: HTMLVideoElement) {
  const state = reactive({ time: 0, duration: 0, paused: true, muted: false, speed: 1 })

  function read() {
    const { currentTime: time, duration, paused, muted, playbackRate: speed } = video
    Object.assign(state, { time, duration: Number.isFinite(duration) ? duration : 0, paused, muted, speed })
  }
  for (const event of events) video.addEventListener(event, read)
  onScopeDispose(() => events.forEach(event => video.removeEventListener(event, read)))
  read()

  return {
    state,
    seek: (time: number) => (video.currentTime = state.time = time),
    toggle: () => (video.paused ? void video.play().catch(console.info) : video.pause()),
    mute: () => (video.muted = !video.muted),
    setSpeed: (speed: number) => (video.playbackRate = speed),
    /** iPhones know only a full screen of their own. */
    enlarge() {
      const phone = video as HTMLVideoElement & { webkitEnterFullscreen?: () => void }
      if (phone.requestFullscreen) void phone.requestFullscreen().catch(console.info)
      else phone.webkitEnterFullscreen?.()
    },
  }
}
