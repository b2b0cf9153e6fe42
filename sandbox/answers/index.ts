import type { Api } from '../../src/api'
import type { Answers } from '../question'
import { chatAnswers } from './chat'
import { commonAnswers } from './common'
import { userAnswers } from './user'

export const answers: Answers<Api> = { ...chatAnswers, ...commonAnswers, ...userAnswers }
