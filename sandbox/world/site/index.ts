import type { Seeds } from '..'
import { type Announcement, type Campaign, seedAnnouncements } from './news'
import { type Release, seedRelease } from './release'

export interface SiteRoom {
  announcements: Announcement[]
  campaign: Campaign
  release: Release
}

export const site: Seeds<SiteRoom> = {
  announcements: seedAnnouncements,
  campaign: () => 'none',
  release: seedRelease,
}
