import type { UpdateRecord } from '@/api/common'
import { dropPackage, keptPackage } from '@/platform/installer'
import { storage } from '@/platform/storage'

/** A whole installer, as the update check hands it over. The server may name the texts around it. */
export interface PackageInfo extends UpdateRecord {
  version: number | string
  downloadurl: string
  title?: string
  subTitle?: string
  downLoadBtnText?: string
  downLoadingText?: string
}

export function readPackage(key = '') {
  const info = storage.get<PackageInfo>(key)
  const empty = ['newversion', 'downloadurl'].find(name => info && name in info && !Reflect.get(info, name))
  if (info && !empty) return info
  const fault = empty ? `参数 ${empty} 必填` : key ? '安装包信息为空' : 'local_storage_key为空'
  console.warn(`${fault}，请检查后重试`)
}

/** A package file from an earlier time. */
interface Kept {
  version?: number | string
  savedFilePath?: string
  installed?: boolean
}

const key = '__localFilePath__'

/** The file is only good for the same version, and only until it is installed. */
export async function findKept(version: number | string) {
  const kept = storage.get<Kept>(key)
  if (!kept?.installed && kept?.savedFilePath && isSame(kept.version, version))
    return keptPackage(kept.savedFilePath)
  await dropKept()
}

export async function dropKept() {
  const path = storage.get<Kept>(key)?.savedFilePath
  storage.remove(key)
  if (path) await dropPackage(path)
}

export const markInstalled = () => storage.set(key, { ...storage.get<Kept>(key), installed: true })

/** Missing parts count as 0, so 1.2 is 1.2.0. */
export function isSame(one: number | string = 0, other: number | string = 0) {
  const [a = [], b = []] = [one, other].map(version => String(version).split('.').map(Number))
  const longer = a.length > b.length ? a : b
  return longer.every((_, place) => (a[place] ?? 0) === (b[place] ?? 0))
}
