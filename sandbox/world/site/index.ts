import type { Seeds } from '..'
import { seedAnnouncements, seedRelease } from './demo'
import type { Announcement, Campaign } from './news'
import type { Release } from './release'

export interface SiteRecords {
  announcements: Announcement[]
  campaign: Campaign
  release: Release
}

export const site: Seeds<SiteRecords> = {
  announcements: seedAnnouncements,
  campaign: () => 'none',
  release: seedRelease,
}
