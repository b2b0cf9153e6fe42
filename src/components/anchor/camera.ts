import { onUnmounted, ref, shallowRef } from 'vue'
import {
  cameraFault,
  closeCamera,
  isMirror,
  openCamera,
  turnCamera,
  type CameraFault,
} from '@/platform/camera'
import { fetchPart } from '@/platform/parts'
import { toBlob } from '@/platform/pictures'

export const writer = () => fetchPart(() => import('./take'))

/**
 * What the camera sees: in a `video` for whoever holds it, and drawn on a canvas of 9:16, which goes on when cameras are
 * switched.
 */
export function useCamera(video: () => HTMLVideoElement | null) {
  const canvas = Object.assign(document.createElement('canvas'), { width: 720, height: 1280 })
  const pen = canvas.getContext('2d', { alpha: false })!
  const stream = shallowRef<MediaStream>()
  const fault = ref<CameraFault>()
  const isMirrored = ref(false)
  /** It may be closed while it opens, and cameras are switched one after the other. */
  let round = 0
  let turning: Promise<unknown> = Promise.resolve()
  /** Who comes back finds the camera that they had. */
  let device: string | undefined

  function draw() {
    const source = video()
    if (!source || source.readyState < 2) return
    const { videoWidth, videoHeight } = source
    const scale = Math.max(canvas.width / videoWidth, canvas.height / videoHeight)
    const [width, height] = [videoWidth * scale, videoHeight * scale]
    pen.drawImage(source, (canvas.width - width) / 2, (canvas.height - height) / 2, width, height)
  }

  function show(opened: MediaStream) {
    isMirrored.value = isMirror(opened)
    device = opened.getVideoTracks()[0]?.getSettings().deviceId
    for (const track of opened.getTracks()) track.onended = () => (fault.value = 'busy')
    const element = video()!
    element.srcObject = opened
    void element.play().catch(console.info)
  }

  async function open() {
    const mine = ++round
    fault.value = undefined
    try {
      const opened = await openCamera(device)
      if (mine !== round) return closeCamera(opened)
      stream.value = opened
      show(opened)
      // What can't be fetched now may be there when it is needed.
      const canWrite = await writer()
        .then(({ codecFor }) => codecFor(canvas))
        .then(Boolean, () => true)
      if (!canWrite && mine === round) fault.value = 'unable'
    } catch (error) {
      console.info(error)
      if (mine === round) fault.value = cameraFault(error)
    }
  }

  function close() {
    round++
    if (stream.value) closeCamera(stream.value)
    stream.value = undefined
  }
  onUnmounted(close)

  async function turnNow() {
    const open = stream.value
    if (!open) return false
    const hasTurned = await turnCamera(open).catch((error: unknown) => {
      fault.value = cameraFault(error)
    })
    if (open !== stream.value) closeCamera(open)
    else if (hasTurned) show(open)
    return hasTurned
  }

  /** Tells whether there is another one. */
  function turn() {
    const turned = turning.then(turnNow)
    turning = turned
    return turned
  }

  function snapshot() {
    draw()
    return toBlob(canvas)
  }

  return { canvas, stream, fault, isMirrored, draw, open, close, turn, snapshot }
}

export type Camera = ReturnType<typeof useCamera>
