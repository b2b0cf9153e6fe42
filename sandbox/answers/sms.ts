/*
 * Sends codes by text message and puts a puzzle in front of those who ask too much. A plain
 * request is either sent or refused with code 4; the two captcha checks solve first and then send.
 * No result of solve is looked at, so a wrong answer can stop the code only by throwing.
 */
import type { SmsApi, SmsRequest } from '../../src/api/sms'
import { posePuzzle, poseRotation, solve } from '../captcha'
import { refuse } from '../outcome'
import { isRepeated, isSpreading, sendCode } from '../world/people/codes'
import type { Answers, Question } from '../question'

/** Somebody unknown who keeps asking has to show that they are human, and everybody who asks for many numbers. */
function send({ world, send, visitor, network }: Question<'POST /corvex/sms/send'>) {
  const { mobile } = send
  // Requests are counted by person when signed in, and by network otherwise.
  const asker = visitor ? `user ${visitor.id}` : network
  // Asking again for the same number counts only against somebody not signed in; isSpreading
  // applies to both.
  if ((!visitor && isRepeated(world, mobile)) || isSpreading(world, mobile, asker))
    refuse('请先完成人机验证', 4)
  sendCode(world, send, asker)
}

export const smsAnswers: Answers<SmsApi> = {
  'POST /corvex/sms/send1': send,
  'POST /corvex/sms/send': send,
  'POST /sms/send': send,
  'POST /corvex/user/sendV2': ({ world, me, send }) => {
    // This code goes only to the asker's own number.
    if (me().mobile !== send.mobile) refuse('请先绑定手机号')
    sendCode(world, send)
  },

  'GET /Captcha/generate': ({ world }) => posePuzzle(world),
  'POST /Captcha/check': ({ world, send, network }) => {
    solve(world, send.token, send.offset, 5, send)
    sendCode(world, send, network)
  },

  'POST /corvex/sms/captcha': ({ world }) => poseRotation(world),
  'POST /corvex/sms/check': ({ world, send, network }) => {
    solve(world, send.key, send.rotationAngle, 12, send)
    // The request for the code travels as JSON text inside append, so it is unpacked only once the
    // rotation is solved.
    sendCode(world, JSON.parse(send.append) as SmsRequest, network)
  },
}
