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

  /** As it was when the finger came down: before the click, that tap may have started the video or brought its sound. */
  let seen: Pick<HTMLVideoElement, 'paused' | 'muted'> | undefined
  function before() {
    const known = seen ?? video
    seen = undefined
    return known
  }

  return {
    state,
    look: () => void (seen = { ...state }),
    seek: (time: number) => (video.currentTime = state.time = time),
    toggle: () => (before().paused ? void video.play().catch(console.info) : video.pause()),
    mute: () => (video.muted = !before().muted),
    setSpeed: (speed: number) => (video.playbackRate = speed),
    /** iPhones know only a full screen of their own. */
    enlarge() {
      const phone = video as HTMLVideoElement & { webkitEnterFullscreen?: () => void }
      if (phone.requestFullscreen) void phone.requestFullscreen().catch(console.info)
      else phone.webkitEnterFullscreen?.()
    },
  }
}
