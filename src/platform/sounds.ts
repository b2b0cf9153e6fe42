import chat from '@/static/voice/chat.mp3'
import coupon from '@/static/voice/coupon.mp3'
import notice from '@/static/voice/notice.mp3'
import order from '@/static/voice/order.mp3'
import packet from '@/static/voice/packet.mp3'
import service from '@/static/voice/service.mp3'

const sounds = { chat, coupon, notice, order, packet, service }

type Sound = keyof typeof sounds
const players: Partial<Record<Sound, HTMLAudioElement>> = {}

/** On iPhones, a player that was made within a tap can be heard at any time from then on, and no other one. */
function makePlayers({ isTrusted }: Event) {
  if (!isTrusted) return
  removeEventListener('click', makePlayers, true)
  for (const name of Object.keys(sounds) as Sound[])
    players[name] = Object.assign(new Audio(), { preload: 'none', src: sounds[name] })
}
addEventListener('click', makePlayers, true)

/** Plays a short sound. While it can still be heard, it doesn't begin anew. */
export function playSound(name: Sound) {
  const player = (players[name] ??= new Audio(sounds[name]))
  if (player.paused) player.play().catch(error => console.info('sound', error))
}

/** Browsers refuse it before the first touch. */
export const vibrate = () => navigator.userActivation?.hasBeenActive && navigator.vibrate?.(200)
