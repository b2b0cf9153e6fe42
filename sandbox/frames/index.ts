import type { Connection } from '../connections'
import type { World } from '../world'
import type { Person } from '../world/people/people'
import { chatFrame } from './chat'
import { warehouseFrame } from './warehouse'

/** What the gateway does with a frame from a phone. Who sent it is known from the connection, never from the frame. */
export type FrameHandler = (
  sender: { world: World; connection: Connection; visitor?: Person },
  frame: Record<string, unknown>,
) => void

/** By the `type` of the frame; others are ignored. */
export const frameHandlers: Record<string, FrameHandler> = {
  chat: chatFrame,
  _shop_warehouse: warehouseFrame,
}
