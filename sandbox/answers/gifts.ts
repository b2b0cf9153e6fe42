import type { GiftsApi } from '../../src/api/gifts'
import type { Answers } from '../question'
import { claimCard } from '../world/gifts/cards'

export const giftsAnswers: Answers<GiftsApi> = {
  'POST /index/receivePrice': ({ world, send, me }) => claimCard(world, me().id, send.type),
}
