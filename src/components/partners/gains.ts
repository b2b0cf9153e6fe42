import type { GainRecord } from '@/api/bargain'

/** A list that is too long to be seen at once passes by. */
export const passesBy = (records: GainRecord[] = []) => records.length > 11
