import type { Message as Body, Question } from '../../src/api/chat'
import type { World } from '../world'
import { now } from '../world/clock'
import { service } from '../world/people/people'
import { findDocument } from '../world/site/documents'
import { writeMessage } from '../world/chat/messages'
import { read, say } from './chat'

// The customer service: a machine that knows the documents, and a person behind it.

/** What people ask for, by the number of the document that answers it. */
const topics: [document: number, about: RegExp][] = [
  [211, /退款|退货|退换|售后/],
  [212, /红包|消费券|免费券|优惠/],
  [213, /验证码|短信|登录/],
  [214, /发货|物流|快递|多久到/],
  [215, /支付|付款|扣钱|扣款|扣了/],
  [216, /手机号|换号|号码/],
  [217, /余额|提现|钱包/],
]

/** Who taps on one says just that. */
const questions = (documents: number[]): Question[] =>
  documents.map(id => {
    const { title } = findDocument(id)!
    return { id, keywords: title, title }
  })

const text = (words: string): Body => ({ type: 'text', content: { text: words } })

/** The service says some things one after the other. */
const answer = (world: World, user: number, ...messages: Body[]) =>
  messages.forEach((message, place) => setTimeout(say, 300 + place * 700, world, service, user, message))

export const hasTurned = (world: World, user: number) =>
  world.messages.some(({ from, to }) => from === service && to === user)

/** Once: who comes back finds it in the history. */
export function greet(world: World, user: number) {
  if (hasTurned(world, user)) return
  say(world, service, user, text('欢迎使用在线客服，当前为智能客服在线'))
  answer(world, user, { type: 'list', content: questions([211, 212, 214, 215]) })
}

/** A person stays for ten minutes after they were called. */
const isPersonThere = (world: World, user: number) =>
  world.messages.some(
    ({ from, message, createtime }) =>
      from === user &&
      message.type === 'text' &&
      message.content.text.includes('人工') &&
      createtime > now(world) - 600,
  )

/** Takes what a user says, and tells whether there was anything. */
export function hearService(world: World, user: number, message: unknown) {
  const { type, ...said } = Object(message) as Body
  const isFaces = type === 'emoj'
  const body = read(world, { ...said, type: isFaces ? 'text' : type }, user)
  if (!body) return false
  const wasThere = isPersonThere(world, user)
  writeMessage(world, user, service, isFaces ? ({ ...body, type } as Body) : body)
  answer(world, user, ...answersTo(body, wasThere))
  return true
}

function answersTo(message: Body, isPerson: boolean): Body[] {
  const words = message.type === 'text' ? message.content.text : ''
  if (isPerson) return [text(words ? '收到，我马上为您核实，请稍等' : '收到了，我看一下[OK]')]
  if (words.includes('人工'))
    return [text('正在为您转接人工客服，请稍候'), text('您好，我是客服小雅，请问有什么可以帮您？')]
  const found = topics.filter(([, about]) => about.test(words)).map(([id]) => id)
  const asked = found.find(id => findDocument(id)!.title === words)
  const exact = asked ?? (found.length === 1 && found[0])
  if (!exact) return [{ type: 'list', content: questions(found) }]
  const { id, title, content } = findDocument(exact)!
  return [{ type: 'article', content: { id, title, content } }]
}
