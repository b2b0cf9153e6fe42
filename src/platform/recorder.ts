/** Records the microphone until the function that comes back is called. */
export async function record() {
  const stream = await navigator.mediaDevices.getUserMedia({ audio: { channelCount: 1 } })
  const recorder = new MediaRecorder(stream)
  const parts: Blob[] = []
  recorder.ondataavailable = ({ data }) => parts.push(data)
  const ended = new Promise(resolve => (recorder.onstop = resolve))
  recorder.start()
  return async () => {
    recorder.stop()
    await ended
    for (const track of stream.getTracks()) track.stop()
    return new Blob(parts, { type: recorder.mimeType })
  }
}
