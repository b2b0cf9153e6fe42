import type { Api } from '../../src/api'
import type { Answers } from '../question'
import { chatAnswers } from './chat'
import { commonAnswers } from './common'
import { couponAnswers } from './coupon'
import { productAnswers } from './product'
import { userAnswers } from './user'

export const answers: Answers<Api> = {
  ...chatAnswers,
  ...commonAnswers,
  ...couponAnswers,
  ...productAnswers,
  ...userAnswers,
}
