import { dropPackage, keptPackage } from '@/platform/installer'
import type { PackageInfo } from '@/platform/keptRecords'
import { storage } from '@/platform/storage'

export type { PackageInfo }

/** The address names the entry; only this one holds a package. */
export function readPackage(key = '') {
  const info = storage.get(key as '__package_info__')
  const empty = ['newversion', 'downloadurl'].find(name => info && name in info && !Reflect.get(info, name))
  if (info && !empty) return info
  const fault = empty ? `参数 ${empty} 必填` : key ? '安装包信息为空' : 'local_storage_key为空'
  console.warn(`${fault}，请检查后重试`)
}

const key = '__localFilePath__'

/** The file is only good for the same version, and only until it is installed. */
export async function findKept(version: number | string) {
  const kept = storage.get(key)
  if (!kept?.installed && kept?.savedFilePath && isSame(kept.version, version))
    return keptPackage(kept.savedFilePath)
  await dropKept()
}

export async function dropKept() {
  const path = storage.get(key)?.savedFilePath
  storage.remove(key)
  if (path) await dropPackage(path)
}

export const markInstalled = () => storage.set(key, { ...storage.get(key), installed: true })

/** Missing parts count as 0, so 1.2 is 1.2.0. */
export function isSame(one: number | string = 0, other: number | string = 0) {
  const [a = [], b = []] = [one, other].map(version => String(version).split('.').map(Number))
  const longer = a.length > b.length ? a : b
  return longer.every((_, place) => (a[place] ?? 0) === (b[place] ?? 0))
}
