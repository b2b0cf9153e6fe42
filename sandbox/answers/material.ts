import type { MaterialApi } from '../../src/api/material'
import { refuse } from '../outcome'
import { type Answers, number, pagedAs } from '../question'
import { findMaterials, materialById, materialKinds, materialRecord } from '../world/site/materials'

export const materialAnswers: Answers<MaterialApi> = {
  'GET /material/getClassy': () => [
    ...materialKinds.map((name, index) => ({ id: index + 1, name })),
    { id: 'gw', name: 'Dovena官网' },
  ],
  'POST /material/list': ({ world, origin, send: { page, classy_id, keyword = '' } }) =>
    pagedAs(findMaterials(number(classy_id), String(keyword)), page, row =>
      materialRecord(world, row, origin),
    ),
  'POST /material/detail': ({ world, origin, send }) =>
    materialRecord(world, materialById(number(send.id)) ?? refuse('素材不存在或已下架'), origin),
}
