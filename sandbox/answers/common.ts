/*
 * Answers start-up, upload, region and advert requests. Much of it is fixed site data, while the
 * home layout, the update record and the timestamp are worked out from the world passed in.
 */
import type { CommonApi } from '../../src/api/common'
import { uploadPath } from '../uploads'
import { now } from '../world/clock'
import { areaTree, citiesByLetter, citiesLike, hotCities } from '../world/site/regions'
import { adverts, appConfig, appStyle, categories, searchWords, posters } from '../world/site/site'
import { homeLayout } from '../world/site/layouts'
import { updateRecord } from '../world/site/release'
import type { Answers } from '../question'

/**
 * A city search without a keyword counts as an empty one, and blanks around it are cut, so ' abc '
 * and 'abc' search alike. The upload address is the path from the uploads module with '/api' in
 * front.
 */
export const commonAnswers: Answers<CommonApi> = {
  'GET /corvex/common/init': ({ world }) => ({
    appConfig,
    appStyle,
    modulesData: { homeModules: homeLayout(world), categoryModules: categories, searchModules: searchWords },
  }),
  'GET /corvex/common/update': ({ world }) => updateRecord(world),
  'GET /corvex/common/uploadData': () => ({
    uploadurl: `/api${uploadPath}`,
    storage: 'local',
    multipart: {},
  }),
  'GET /corvex/common/area': () => areaTree,
  'POST /index/getWxMpInfo': ({ world }) => ({
    appId: 'wx0000000000000000',
    timestamp: now(world),
    nonceStr: 'sandbox',
    signature: 'sandbox',
  }),
  'GET /index/getHotCity': () => hotCities,
  'POST /index/searchCity': ({ send: { keyword = '' } }) => citiesLike(keyword.trim()),
  'GET /index/getCity': () => citiesByLetter,
  'POST /corvex/common/qrcode': () => posters,
  'GET /corvex/common/adverts': () => ({ data: adverts }),
}
