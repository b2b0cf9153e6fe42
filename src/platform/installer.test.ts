/*
 * Lets `download` fetch from a made-up server on a fake clock, to show that it gives up on silence
 * and not on slowness.
 */
import { expect, test, vi } from 'vitest'
import { download } from './installer'

/** A server that sends a byte after each of these pauses, in seconds, and then no more unless it ends there. */
function serve(pauses: number[], ends: boolean) {
  vi.stubGlobal('fetch', async (_: string, { signal }: RequestInit) => {
    const body = new ReadableStream<Uint8Array>({
      async start(stream) {
        // The stubbed `fetch` doesn't heed the signal by itself: without this, a silent body would
        // never fail.
        signal!.addEventListener('abort', () => stream.error(signal!.reason))
        for (const pause of pauses) {
          await new Promise(resolve => setTimeout(resolve, pause * 1000))
          if (signal!.aborted) return
          stream.enqueue(new Uint8Array(1))
        }
        if (ends) stream.close()
      },
    })
    return new Response(body, { headers: { 'Content-Length': '3' } })
  })
}

test.each([
  ['a slow one that moves', [50, 50, 50], true, 'arrives'],
  ['one that never begins', [], false, 'fails'],
  ['one that falls silent', [50, 10], false, 'fails'],
])('%s', async (_, pauses, ends, end) => {
  vi.useFakeTimers()
  serve(pauses, ends)
  const done = download('/app.wgt', () => {}).then(
    () => 'arrives',
    () => 'fails',
  )
  // All three are open at 59 s. By 179 s the slow one has ended, at 150, and the others were
  // aborted at 60 and 120.
  await vi.advanceTimersByTimeAsync(59_000)
  expect(await Promise.race([done, 'open'])).toBe('open')
  await vi.advanceTimersByTimeAsync(120_000)
  expect(await done).toBe(end)
  vi.useRealTimers()
})
