import { onUnmounted } from 'vue'
import { type Camera, writer } from './camera'
import { openChannel, type Outcome, type Parcel } from './channel'
import { followNetwork, middle, type Sent } from './bitrate'
import type { Take } from './take'

/** For the whole way of a file of some 200 KB, in ms. */
const patience = 10_000

async function put(address: string, { name, file }: Parcel): Promise<Outcome> {
  const answer = await fetch(`${address}/${name}`, {
    method: 'PUT',
    headers: { 'Content-Type': file.type },
    body: file,
    signal: AbortSignal.timeout(patience),
  }).catch(() => undefined)
  if (answer?.ok) return 'sent'
  return answer && [401, 403, 404, 410].includes(answer.status) ? 'refused' : 'lost'
}

/** Sends what the camera sees to the streams' server, as well as the network allows. */
export function usePusher(camera: Camera, tell: { lost: () => void; refused: () => void }) {
  let channel: ReturnType<typeof openChannel> | undefined
  let take: Take | undefined
  /** What is being written, in bits a second. */
  let rate = 0
  let follow = followNetwork()
  /** Changes with everything that is begun or ended. */
  let round = 0

  /** Another take follows without a gap: the one before ends once it has begun. */
  async function write(bitrate: number) {
    const mine = ++round
    let isBroken = false
    if (!channel) return
    rate = bitrate
    const give = (parcel: Parcel) => channel?.send(parcel)
    try {
      const [microphone] = camera.stream.value?.getAudioTracks() ?? []
      if (!microphone) throw new Error('The camera has yet to open.')
      const { beginTake } = await writer()
      const next = await beginTake(camera.canvas, camera.draw, microphone, bitrate, give, breaks)
      if (mine !== round) return void next.end()
      const before = take
      take = next
      void before?.end()
    } catch (error) {
      breaks(error)
    }

    /** A broken take tells so with every picture. */
    function breaks(error: unknown) {
      if (isBroken) return
      isBroken = true
      console.warn('take', error)
      setTimeout(() => mine === round && void write(rate), 1000)
    }
  }

  function sent(piece: Sent) {
    const wanted = follow(piece)
    if (!take || wanted === rate) return
    if (wanted < rate) channel?.skip()
    void write(wanted)
  }

  function pause() {
    round++
    void take?.end()
    take = undefined
  }

  function stop() {
    pause()
    channel?.close()
    channel = undefined
  }
  onUnmounted(stop)

  return {
    start(address: string) {
      stop()
      follow = followNetwork()
      // Of what still leaves after a pause, nobody need hear.
      const lost = () => take && tell.lost()
      channel = openChannel(parcel => put(address, parcel), { ...tell, lost, sent })
      return write(middle)
    },
    stop,
    pause,
    /** Tells whether the stream flows again. */
    async resume() {
      if (channel && !take) await write(rate)
      return !channel || channel.flows()
    },
  }
}
