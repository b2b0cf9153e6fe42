/** Why there is neither picture nor sound: turned down, not there, held by another app, or not known to this browser. */
export type CameraFault = 'refused' | 'missing' | 'busy' | 'unable'

const faults: Record<string, CameraFault> = {
  NotAllowedError: 'refused',
  SecurityError: 'refused',
  NotFoundError: 'missing',
  OverconstrainedError: 'missing',
}

export const cameraFault = (error: unknown): CameraFault =>
  error instanceof DOMException ? (faults[error.name] ?? 'busy') : 'unable'

const picture = { width: { ideal: 1280 }, height: { ideal: 720 }, frameRate: { ideal: 30 } }

const film = async (which: MediaTrackConstraints) =>
  (await navigator.mediaDevices.getUserMedia({ video: { ...picture, ...which } })).getVideoTracks()[0]!

/** Microphone and camera: the one of before, or that which looks away from the user. */
export const openCamera = (deviceId?: string) =>
  navigator.mediaDevices.getUserMedia({
    audio: true,
    video: { ...picture, ...(deviceId ? { deviceId } : { facingMode: 'environment' }) },
  })

export function closeCamera(stream: MediaStream) {
  for (const track of stream.getTracks()) {
    track.stop()
    // Browsers keep the stream of a video, and with it who listens here, which may be the page that the video stands on.
    track.onended = null
  }
}

/** Does the camera look at the user, who then expects a mirror? */
export const isMirror = (stream: MediaStream) =>
  stream.getVideoTracks()[0]?.getSettings().facingMode === 'user'

/**
 * Changes to the camera on the other side, or to the next one where none tells its side. Most phones run one at a time: the
 * first has to end before. Nothing happens where there is no other.
 */
export async function turnCamera(stream: MediaStream) {
  const before = stream.getVideoTracks()[0]
  if (!before) return false
  const { deviceId, facingMode } = before.getSettings()
  const cameras = (await navigator.mediaDevices.enumerateDevices()).filter(
    ({ kind }) => kind === 'videoinput',
  )
  const next = cameras[(cameras.findIndex(camera => camera.deviceId === deviceId) + 1) % cameras.length]
  if (cameras.length < 2 || !next) return false
  before.stop()
  const exactly = (device: string | undefined) => film({ deviceId: { exact: device! } })
  const other = facingMode === 'user' ? 'environment' : 'user'
  const after = await (facingMode ? film({ facingMode: { exact: other } }) : exactly(next.deviceId)).catch(
    () => exactly(deviceId),
  )
  stream.removeTrack(before)
  stream.addTrack(after)
  return after.getSettings().deviceId !== deviceId
}
