/*
 * Ties the records of feedback and complaints to the functions that first fill them.
 */
import type { Seeds } from '..'
import { seedComplaints, seedFeedbacks } from './demo'
import type { Complaint, Feedback } from './support'

export interface SupportRecords {
  feedbacks: Feedback[]
  complaints: Complaint[]
}

export const support: Seeds<SupportRecords> = {
  feedbacks: seedFeedbacks,
  complaints: seedComplaints,
}
