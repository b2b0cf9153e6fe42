import type { Nothing } from '.'

/** What a code in a text message is for. It serves for nothing else. */
export type SmsEvent =
  | 'mobilelogin'
  | 'register'
  | 'resetpwd'
  | 'binding'
  | 'thirdbindmobile'
  | 'changemobile'
  | 'setpaypwd'
  | 'mobile_recharge'

export interface SmsRequest {
  event: SmsEvent
  mobile: string
}

/** Why a code is refused that was right once: it has been used, or took too long. */
export const codeIsSpent = '验证码已失效，请重新获取'

/** How a knob was dragged. Times are in milliseconds. */
export interface Drag {
  /** JSON text of a list of `r`, how far it was in per cent of its way, and `t`, when. */
  mouseTrackList: string
  dragUseTime: number
  dragStartTime: number
}

/** A check that failed may want another picture. */
type Judgement = { getNewCaptcha: boolean } | null

/** Code 4 asks for a human check first; passing that sends the message. */
type Sms = { send: SmsRequest; data: null }

export interface SmsEndpoints {
  'POST /corvex/sms/send1': Sms
  'POST /corvex/sms/send': Sms
  /** Only to the number that the user has bound. */
  'POST /corvex/user/sendV2': Sms
  'POST /sms/send': Sms
}

export interface SmsApi extends SmsEndpoints {
  /** The picture is three bands of 240 × 150: with a gap, the piece in a column of 50, the whole. */
  'GET /Captcha/generate': { send: Nothing; data: { image: string; token: string } }
  'POST /Captcha/check': { send: SmsRequest & Drag & { offset: number; token: string }; data: Judgement }

  /** A PNG in Base64, to be turned upright. */
  'POST /corvex/sms/captcha': { send: Nothing; data: { captchaSrc: string; key: string } }
  'POST /corvex/sms/check': {
    send: Drag & {
      key: string
      /** The request for the message, as JSON text. */
      append: string
      rotationAngle: number
      keyO: number
      keyA: number
      keyD: number
      hash: number
      md5Key: number
    }
    data: Judgement
  }
}
