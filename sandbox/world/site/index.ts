import type { Seeds } from '..'
import { seedAnnouncements, seedRelease } from './demo'
import type { Announcement, Campaign } from './news'
import type { Release } from './release'

export interface SiteRecords {
  /** The numbers of lessons, one for each time that somebody has opened one. */
  lessonsRead: number[]
  announcements: Announcement[]
  campaign: Campaign
  release: Release
}

export const site: Seeds<SiteRecords> = {
  lessonsRead: () => [],
  announcements: seedAnnouncements,
  campaign: () => 'none',
  release: seedRelease,
}
