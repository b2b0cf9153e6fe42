/*
 * Routes order reviews and the list of one's own comments. Both review endpoints look the order up
 * for the asker and one kind, 'goods' or 'groups', before the same review code runs.
 */
import type { CommentApi } from '../../src/api/comment'
import { paged, type Answers } from '../question'
import { orderOf } from '../world/orders/orders'
import { ownComments, review } from '../world/orders/reviews'

export const commentAnswers: Answers<CommentApi> = {
  'POST /corvex/order/commentOrder': ({ world, send, me }) =>
    review(world, orderOf(world, me().id, send.order_id, 'goods'), send),
  'POST /corvex/groups/order/commentOrder': ({ world, send, me }) =>
    review(world, orderOf(world, me().id, send.order_id, 'groups'), send),
  'GET /corvex/user/comment': ({ world, send, me }) => paged(ownComments(world, me().id), send.page),
}
