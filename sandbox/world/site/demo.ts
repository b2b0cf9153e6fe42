/*
 * Starting values for the site: one announcement, dated two days before the world's present, and
 * one release.
 */
import type { World } from '..'
import { day, now } from '../clock'
import type { Announcement } from './news'
import type { Release } from './release'

export const seedAnnouncements = (world: World): Announcement[] => [
  { id: 201, createtime: now(world) - 2 * day },
]

export const seedRelease = (): Release => ({ versionCode: 233, whole: false, enforce: false })
