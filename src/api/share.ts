/**
 * Whose records a page shows that a friend's link has opened. Everybody may know the number behind `invite_code`; who has
 * the code beside it was sent the link.
 */
export interface Shared {
  from?: 1
  invite_code?: string
  view_code?: string
}
