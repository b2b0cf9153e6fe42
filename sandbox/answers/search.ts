/*
 * Hands searches to the world: the hot ones, suggestions for typed text, and noting a search,
 * which works without a signed-in visitor too.
 */
import type { SearchApi } from '../../src/api/search'
import type { Answers } from '../question'
import { hotSearches, noteSearch, suggest } from '../world/goods/searches'

export const searchAnswers: Answers<SearchApi> = {
  'GET /corvex/common/searchList': ({ world }) => hotSearches(world),
  'GET /corvex/common/search': ({ world, send }) => suggest(world, send.search),
  'GET /corvex/common/setSearch': ({ world, send, visitor }) => noteSearch(world, send.keywords, visitor?.id),
}
