import { AudioBufferSource, BufferTarget, Mp3OutputFormat, Output } from 'mediabunny'
import { fetchPart } from './parts'

/** A recording in the format that every phone plays. Speech needs no more than 24 kHz. */
export async function toMp3(recording: Blob) {
  // It holds code under the LGPL, and is a file of its own in the build: another version can take its place.
  const { registerMp3Encoder } = await fetchPart(() => import('@mediabunny/mp3-encoder'))
  registerMp3Encoder()
  const sound = await new OfflineAudioContext(1, 1, 24_000).decodeAudioData(await recording.arrayBuffer())
  const target = new BufferTarget()
  const output = new Output({ format: new Mp3OutputFormat(), target })
  const track = new AudioBufferSource({ codec: 'mp3', bitrate: 48_000 })
  output.addAudioTrack(track)
  await output.start()
  await track.add(sound)
  await output.finalize()
  return new File([target.buffer!], 'voice.mp3', { type: 'audio/mpeg' })
}
