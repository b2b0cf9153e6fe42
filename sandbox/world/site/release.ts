import { createHash } from 'node:crypto'
import type { World } from '..'
import type { UpdateRecord } from '../../../src/api/common'
import { appPackage } from '../../packages'

/** The newest build of the app. */
export interface Release {
  versionCode: number
  /** A whole installer instead of a package that the app installs by itself. */
  whole: boolean
  enforce: boolean
}

const sha256 = createHash('sha256').update(appPackage).digest('hex')

export function updateRecord({ release: { versionCode, whole, enforce } }: World): UpdateRecord {
  const link = `/demo/release/${versionCode}.${whole ? 'apk' : 'wgt'}`
  return {
    versionCode,
    androidLink: link,
    iosLink: link,
    content: '1. 首页打开更快，图片更清晰\n2. 消费券可以和店铺优惠一起使用\n3. 修复部分手机扫码后返回的问题',
    enforce: Number(enforce),
    size: appPackage.length,
    sha256,
  }
}
