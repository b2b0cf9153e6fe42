import { sendFrame } from '../connections'
import { tellDividend } from '../world/merchants/dividends'
import type { FrameHandler } from '.'

/** Owners who look at their warehouse ask every second what has been paid out. */
export const warehouseFrame: FrameHandler = ({ world, connection, visitor }) => {
  const news = visitor && tellDividend(world, visitor)
  if (news) sendFrame(world, connection, news)
}
