// Stands in the built document itself: who opens the app has the contents of home, or of the page that a link or a code
// leads to, on their way before its code.
import type { Data, Endpoint, Send } from './api'
import type { LinkedEndpoint } from './api/linked'
import { payeePictures, payeeQuestion } from './components/counter/question'
import { goodsPictures, goodsQuestion } from './components/goods/question'
import { pictures, questions } from './components/home/questions'
import { shelfPictures, shelfQuestion, shopPictures, shopQuestion } from './components/shop/question'
import { storePicture, storeQuestion } from './components/stores/question'
import { portrait } from './corvex/pictures'
import { isServed } from './platform/parts'
import { storage } from './platform/storage'
import { parseQuery } from './platform/url'
import { wait } from './platform/wait'
import { answerKey, askAhead } from './platform/wire'

const fetchPicture = (address: string) => void (new Image().src = address)

/** Asks, and fetches the pictures in the answer that show at once. */
function ask<K extends LinkedEndpoint>(
  question: readonly [K, Send<K>],
  find: (data: Data<K>) => string[],
): void
function ask<K extends Endpoint>(
  question: readonly [K, Send<K>],
  find: ((data: Data<K>) => string[]) | undefined,
  use: (data: Data<K>) => void,
): void
function ask<K extends Endpoint>(
  [endpoint, fields]: readonly [K, Send<K>],
  find?: (data: Data<K>) => string[],
  use?: (data: Data<K>) => void,
) {
  askAhead(endpoint, fields, data => {
    find?.(data).forEach(fetchPicture)
    use?.(data)
  })
}

const [, page = 'pages/index', text = ''] = /^#\/?([^?]+)?\??(.*)/s.exec(location.hash) ?? []
const query = parseQuery(text)

if (page === 'pages/index') {
  for (const asked of Object.values(questions) as [Endpoint, object][]) {
    const [endpoint, fields] = asked
    const find = pictures[endpoint] as ((data: unknown) => string[]) | undefined
    // Home's first drawing shows what has come by then, as if it were known from an earlier visit.
    ask(asked, find, data => storage.set(answerKey(endpoint, fields), data))
  }
  fetchPicture(portrait(storage.get('userinfo')?.avatar))
} else if (page === 'pages/product/goods') ask(goodsQuestion(query), goodsPictures)
else if (/^pages\/payment(Wechat|Alipay|JiFen|Zhongzhuan)/.test(page))
  // Printed codes name the store on either side of the "#".
  ask(payeeQuestion({ ...parseQuery(location.search.slice(1)), ...query }), payeePictures)
else if (page === 'pages/shop/index') {
  const { id = '' } = query
  ask(shopQuestion(id), shopPictures)
  ask(shelfQuestion(id), shelfPictures)
} else if (page === 'pages/tuandian/detail')
  ask(storeQuestion(query.shop_id ?? ''), store => [storePicture(store)])

const wordsAt = (place: Element | null): string =>
  place ? place.textContent.trim() || wordsAt(place.parentElement) : ''

// Whoever taps on what the document shows already has it done once the app is there.
addEventListener('click', ({ target }) => {
  const place = target as Element
  if (!place.closest('body > .frame')) return
  window.earlyTap = wordsAt(place)
  place.closest('.envelope')?.querySelector('.coin')!.classList.add('turning')
})

/** The app got lost on its way here, or went with the release that this document is of. */
async function startAnew() {
  await wait(2000)
  if (await isServed()) location.reload()
  else void startAnew()
}
const isApp = (target: EventTarget | null) => target instanceof HTMLScriptElement && target.type === 'module'
addEventListener('error', ({ target }) => isApp(target) && void startAnew(), true)
