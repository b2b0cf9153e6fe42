import { announce, type Campaign } from '../world/site/news'
import type { Release } from '../world/site/release'
import { deed } from './deed'

export const siteDeeds = {
  release: deed(
    '发布新版本（whole 为完整安装包）',
    { versionCode: 234, whole: false, enforce: false } as Release,
    (world, release) => void Object.assign(world.release, release),
  ),
  announce: deed('发布公告（文档编号）', { document: 201 }, (world, { document }) =>
    announce(world, document),
  ),
  advertise: deed(
    '首页弹窗：none、advert 广告或 live 直播',
    { campaign: 'live' as Campaign },
    (world, { campaign }) => {
      world.campaign = campaign
    },
  ),
}
