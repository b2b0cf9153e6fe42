import type { Seeds } from '..'
import { seedComplaints, seedFeedbacks } from './demo'
import type { Complaint, Feedback } from './support'

export interface SupportRoom {
  feedbacks: Feedback[]
  complaints: Complaint[]
}

export const support: Seeds<SupportRoom> = {
  feedbacks: seedFeedbacks,
  complaints: seedComplaints,
}
