import type { Reply } from '@/platform/request'

/** Being refused a list of one's own says no more than that there is none. */
export async function orNone<T>(asked: Promise<Reply<T[]>>): Promise<Reply<T[]>> {
  const reply = await asked
  return reply.code === undefined || reply.code === 1 ? reply : { ...reply, code: 1, data: [] }
}
