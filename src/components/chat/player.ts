import { ref } from 'vue'
import { toast } from '@/platform/feedback'

/** The address of the voice message that can be heard. */
export const playing = ref('')

const player = new Audio()
player.onended = () => (playing.value = '')

export function stopVoice() {
  player.pause()
  playing.value = ''
}

/** There is one player: a new voice silences the other, and a second tap silences this. */
export async function playVoice(url: string) {
  if (playing.value === url) return stopVoice()
  playing.value = player.src = url
  try {
    await player.play()
  } catch {
    if (playing.value !== url) return
    playing.value = ''
    toast('语音播放失败')
  }
}
