import { shallowRef } from 'vue'
import { toast } from '@/platform/feedback'

/** Which voice message can be heard. Its address changes as soon as it has been uploaded. */
export const playing = shallowRef<symbol>()

const player = new Audio()
player.onended = () => (playing.value = undefined)

export function stopVoice() {
  player.pause()
  playing.value = undefined
}

/** Plays a voice message. A new one silences the other, and a second tap silences this. */
export async function playVoice(voice: symbol, url: string) {
  if (playing.value === voice) return stopVoice()
  playing.value = voice
  player.src = url
  try {
    await player.play()
  } catch {
    if (playing.value !== voice) return
    playing.value = undefined
    toast('语音播放失败')
  }
}
