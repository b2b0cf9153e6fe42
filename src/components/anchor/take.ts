import {
  BufferTarget,
  canEncodeAudio,
  CanvasSource,
  CmafOutputFormat,
  getFirstEncodableVideoCodec,
  HlsOutputFormat,
  MediaStreamAudioTrackSource,
  NullTarget,
  Output,
  PathedTarget,
} from 'mediabunny'
import { now } from '@/platform/clock'
import { fetchPart } from '@/platform/parts'
import type { Parcel } from './channel'

const sound = { bitrate: 64_000, numberOfChannels: 1, sampleRate: 48_000 }

/** Every phone plays AAC, but many can't write it. */
async function enableSound() {
  if (await canEncodeAudio('aac', sound)) return
  // It holds code under the LGPL, and is a file of its own in the build: another version can take its place.
  const { registerAacEncoder } = await fetchPart(() => import('@mediabunny/aac-encoder'))
  registerAacEncoder()
}

/** How this phone can write pictures, the most widely played way first. Nothing if it can't. */
async function findCodec(width: number, height: number) {
  const codec = await getFirstEncodableVideoCodec(['avc', 'vp9', 'av1'], { width, height })
  if (codec) await enableSound()
  return codec
}

let codec: ReturnType<typeof findCodec> | undefined
export const codecFor = ({ width, height }: HTMLCanvasElement) =>
  (codec ??= findCodec(width, height).catch((error: unknown) => {
    codec = undefined
    throw error
  }))

/** Pictures a second. */
const pace = 25

export interface Take {
  /** Writes what is left. */
  end: () => Promise<void>
}

/**
 * Writes what is drawn on a canvas and what a microphone hears, from now on: pieces of a second that can be played as soon
 * as they are there, and after each a list of the latest.
 */
export async function beginTake(
  canvas: HTMLCanvasElement,
  draw: () => void,
  microphone: MediaStreamAudioTrack,
  bitrate: number,
  give: (parcel: Parcel) => void,
  onFault: (error: unknown) => void,
): Promise<Take> {
  const codec = (await codecFor(canvas))!
  const name = now().toString(36)
  const output = new Output({
    format: new HlsOutputFormat({
      segmentFormat: new CmafOutputFormat(),
      live: true,
      targetDuration: 1,
      maxLiveSegmentCount: 20,
      mediaTimestampBase: 0,
      getPlaylistPath: () => `${name}.m3u8`,
      getInitPath: () => `${name}-0.m4s`,
      getSegmentPath: ({ n }) => `${name}-${n}.m4s`,
    }),
    target: new PathedTarget('', ({ path, isRoot, mimeType: type }) => {
      if (isRoot) return new NullTarget()
      const target = new BufferTarget()
      target.on('finalized', () => give({ name: path, file: new Blob([target.buffer!], { type }) }))
      return target
    }),
  })
  const pictures = new CanvasSource(canvas, {
    codec,
    bitrate,
    keyFrameInterval: 1,
    latencyMode: 'realtime',
  })
  const voice = new MediaStreamAudioTrackSource(microphone, { codec: 'aac', bitrate: sound.bitrate })
  voice.errorPromise.catch(onFault)
  output.addVideoTrack(pictures)
  output.addAudioTrack(voice)
  await output.start()

  const began = performance.now()
  let isBusy = false
  /** A phone that can't keep up leaves pictures out. */
  const timer = setInterval(() => {
    if (isBusy) return
    isBusy = true
    draw()
    pictures
      .add((performance.now() - began) / 1000, 1 / pace)
      .catch(onFault)
      .finally(() => (isBusy = false))
  }, 1000 / pace)

  return {
    async end() {
      clearInterval(timer)
      await output.finalize().catch(console.warn)
    },
  }
}
