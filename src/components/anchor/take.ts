import {
  BufferTarget,
  CanvasSource,
  CmafOutputFormat,
  getFirstEncodableAudioCodec,
  getFirstEncodableVideoCodec,
  HlsOutputFormat,
  MediaStreamAudioTrackSource,
  NullTarget,
  Output,
  PathedTarget,
} from 'mediabunny'
import { fetchPart } from '@/platform/parts'
import type { Parcel } from './channel'

const sound = { bitrate: 64_000, numberOfChannels: 1, sampleRate: 48_000 }

async function soundCodec() {
  const own = await getFirstEncodableAudioCodec(['aac', 'opus'], sound)
  if (own) return own
  // Phones that write pictures but no sound.
  const { registerMp3Encoder } = await fetchPart(() => import('@mediabunny/mp3-encoder'))
  registerMp3Encoder()
  return 'mp3'
}

/** What this phone can write, the most widely played first. Nothing if it can't write pictures. */
async function findCodecs(width: number, height: number) {
  const video = await getFirstEncodableVideoCodec(['avc', 'vp9', 'av1'], { width, height })
  return video && { video, audio: await soundCodec() }
}

let codecs: ReturnType<typeof findCodecs> | undefined
export const codecsFor = ({ width, height }: HTMLCanvasElement) => (codecs ??= findCodecs(width, height))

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
  const { video, audio } = (await codecsFor(canvas))!
  const name = Date.now().toString(36)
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
    codec: video,
    bitrate,
    keyFrameInterval: 1,
    latencyMode: 'realtime',
  })
  const voice = new MediaStreamAudioTrackSource(microphone, { codec: audio, bitrate: sound.bitrate })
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
