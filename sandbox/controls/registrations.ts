import { refuse } from '../outcome'
import type { World } from '../world'
import { approve } from '../world/registrations/opening'
import { grant, turnAway } from '../world/alliance/entries'
import { fillShelves } from '../world/goods/demo'
import { shopById } from '../world/merchants/shops'
import { turnDown } from '../world/registrations/registrations'
import { deed } from './deed'

const newest = (world: World) =>
  world.registrations.findLast(({ audit_status }) => audit_status === 'A') ?? refuse('没有待审核的入驻资料')

/** The platform may think again. */
const newestEntry = (world: World) =>
  world.entries.findLast(({ status }) => status !== 3) ?? refuse('没有待审核的联盟商城申请')

/** The named shop, or else the newest that has nothing to sell. */
const emptyShop = (world: World, id: number) =>
  (id
    ? shopById(world, id)
    : world.shops.findLast(shop => !world.goods.some(({ shop_id }) => shop_id === shop.id))) ??
  refuse('没有这样的店铺')

export const registrationsDeeds = {
  approveRegistration: deed('最新的入驻审核通过', {}, world => ({
    merchant: approve(world, newest(world)).id,
  })),
  refuseRegistration: deed(
    '驳回最新的入驻（勾选则可以修改后重新提交）',
    { reason: '营业执照照片不清晰，请重新上传', is_edit: true },
    (world, { reason, is_edit }) => turnDown(world, newest(world), reason, is_edit),
  ),
  approveEntry: deed('最新的联盟商城申请通过，开通店铺和后台', {}, world => ({
    shop: grant(world, newestEntry(world)).id,
  })),
  refuseEntry: deed('驳回最新的联盟商城申请（写了答复则只显示答复）', { reply: '' }, (world, { reply }) => {
    turnAway(world, newestEntry(world), reply)
  }),
  stockShop: deed('给店铺上架商品（0 为最新的空店铺）', { shop: 0 }, (world, { shop }) =>
    fillShelves(world, emptyShop(world, shop)),
  ),
}
