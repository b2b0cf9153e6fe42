/** What people can show their friends: red packets, cash subsidies, and the dividend of a store. */
export type SharedRecords = 'packets' | 'subsidies' | 'dividend'

/**
 * Whose records a page shows that a friend's link has opened. Everybody may know the number behind `invite_code`; who has
 * the code beside it was sent the link. It opens records of one kind.
 */
export interface Shared {
  from?: 1
  invite_code?: string
  view_code?: string
}
