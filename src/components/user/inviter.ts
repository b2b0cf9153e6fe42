import { whileLoading } from '@/platform/feedback'
import { call, ok } from '@/platform/request'

/** Names the friend who has brought the user along. Any answer but a refusal has taken the ID. */
export async function nameInviter(invite_code: string) {
  const reply = await whileLoading('提交中', call('POST /index/checkInviteCode', { invite_code }))
  return [1, 2, 200].includes(reply.code ?? 0) || ok(reply)
}
