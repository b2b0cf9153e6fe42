import { expect, test } from 'vitest'
import type { Question } from '../question'
import { seedWorld } from '../world'
import { demo } from '../world/people/demo'
import { personById } from '../world/people/people'
import type { Campaign } from '../world/site/news'
import { homeAnswers } from './home'

test.each<[wanted: 'Y' | 'N', campaign: Campaign, isShown: boolean]>([
  ['Y', 'advert', true],
  ['N', 'advert', false],
  ['N', 'live', true],
  ['Y', 'none', false],
])('who wants adverts: %s, sees one of the campaign %s: %s', (ad_impressions, campaign, isShown) => {
  const world = Object.assign(seedWorld(), { campaign })
  const visitor = Object.assign(personById(world, demo.member)!, { ad_impressions })
  const answer = homeAnswers['GET /index/ad']({ world, visitor } as Question<'GET /index/ad'>)
  expect(answer).toMatchObject({ ad: isShown ? {} : null, live: campaign === 'live' ? {} : null })
})
