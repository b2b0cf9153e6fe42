import { refuse } from '../outcome'
import type { World } from '../world'
import { approve } from '../world/registrations/opening'
import { turnDown } from '../world/registrations/registrations'
import { deed } from './deed'

const newest = (world: World) =>
  world.registrations.findLast(({ audit_status }) => audit_status === 'A') ?? refuse('没有待审核的入驻资料')

export const registrationsDeeds = {
  approveRegistration: deed('最新的入驻审核通过', {}, world => ({
    merchant: approve(world, newest(world)).id,
  })),
  refuseRegistration: deed(
    '驳回最新的入驻（勾选则可以修改后重新提交）',
    { reason: '营业执照照片不清晰，请重新上传', is_edit: true },
    (world, { reason, is_edit }) => turnDown(newest(world), reason, is_edit),
  ),
}
