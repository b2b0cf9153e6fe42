import { expect, test } from 'vitest'
import { playAloud } from './aloud'
import { wait } from './wait'

/** As on iPhones: who takes the muting away without a tap stops it. */
function makeFilm() {
  const film = {
    muted: false,
    plays: false,
    tapped: false,
    async play() {
      film.plays = film.muted || film.tapped
      if (!film.plays) throw new DOMException('', 'NotAllowedError')
    },
  }
  return film
}

async function touch() {
  dispatchEvent(new Event('touchend'))
  await wait(0)
}

test('a film goes on without sound after a swipe, and is heard from the first tap on', async () => {
  const film = makeFilm()
  const stop = playAloud(film as unknown as HTMLVideoElement)
  await wait(0)
  expect(film).toMatchObject({ plays: true, muted: true })
  await touch()
  await touch()
  expect(film).toMatchObject({ plays: true, muted: true })
  film.tapped = true
  await touch()
  expect(film).toMatchObject({ plays: true, muted: false })
  // By its own button, and that is the last word.
  film.muted = true
  await touch()
  stop()
  expect(film.muted).toBe(true)
})

test('a film that is left before anybody has tapped is as it was wanted, whatever follows', async () => {
  const film = makeFilm()
  const stop = playAloud(film as unknown as HTMLVideoElement)
  await wait(0)
  stop()
  film.plays = false
  await touch()
  expect(film).toMatchObject({ plays: false, muted: false })
})
