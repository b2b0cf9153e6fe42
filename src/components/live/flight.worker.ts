import { heartsOver, type Flight, type Heart } from './flight'

/** Draws beside the page: first comes the canvas, then one heart after the other. */
let send: ((heart: Heart) => void) | undefined

onmessage = ({ data }: MessageEvent<Heart | { canvas: OffscreenCanvas; flight: Flight }>) => {
  if ('canvas' in data) send = heartsOver(data.canvas, data.flight)
  else send?.(data)
}
