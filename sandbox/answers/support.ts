/*
 * Takes in feedback and complaints and lists the asker's own, last one first. Both kinds must pass
 * the same check of words and pictures before anything is stored.
 */
import type { SupportApi } from '../../src/api/support'
import { refuse } from '../outcome'
import { paged, type Answers } from '../question'
import { arePictures } from '../uploads'
import { complain, complaintRow, giveFeedback, feedbackRow } from '../world/support/support'

/**
 * Text of nothing but spaces trims to an empty string and fails. arePictures stands before the
 * length check because images may be anything until then. Eight pictures pass, nine don't.
 */
const isStatement = ({ content, images }: { content: unknown; images: unknown }) =>
  typeof content === 'string' && content.trim() && arePictures(images) && images.length <= 8

export const supportAnswers: Answers<SupportApi> = {
  'POST /corvex/feedback/add': ({ world, send, me, once }) => {
    const { id } = me()
    if (!isStatement(send)) refuse('反馈内容不符合要求')
    // Comes after the check, so that a refused form doesn't reach it.
    once()
    giveFeedback(world, id, send)
  },
  'GET /corvex/feedback/lists': ({ world, send, me }) => {
    const own = world.feedbacks.filter(({ user }) => user === me().id)
    return paged(own.toReversed().map(feedbackRow), send.page)
  },
  'POST /corvex/complaint/add': ({ world, send, me, once }) => {
    const { id } = me()
    if (!isStatement(send)) refuse('举报内容不符合要求')
    // Here once is handed over instead of called, which leaves the moment to complain.
    complain(world, id, send, once)
  },
  'GET /corvex/complaint/lists': ({ world, send, me }) => {
    // The filter makes a new list, and the complaints of others are gone before paging, so they
    // can't take up places on a page.
    const own = world.complaints.filter(({ user }) => user === me().id)
    return paged(
      own.toReversed().map(complaint => complaintRow(world, complaint)),
      send.page,
    )
  },
}
