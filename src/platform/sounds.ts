import chat from '@/static/voice/chat.mp3'
import coupon from '@/static/voice/coupon.mp3'
import notice from '@/static/voice/notice.mp3'
import order from '@/static/voice/order.mp3'
import packet from '@/static/voice/packet.mp3'
import service from '@/static/voice/service.mp3'

const sounds = { chat, coupon, notice, order, packet, service }

const players: Partial<Record<keyof typeof sounds, HTMLAudioElement>> = {}

/** Plays a short sound. While it can still be heard, it doesn't begin anew. */
export function playSound(name: keyof typeof sounds) {
  const player = (players[name] ??= new Audio(sounds[name]))
  if (player.paused) player.play().catch(error => console.info('sound', error))
}

/** Browsers refuse it before the first touch. */
export const vibrate = () => navigator.userActivation?.hasBeenActive && navigator.vibrate?.(200)
