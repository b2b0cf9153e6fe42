import type { Nothing } from '.'

/** A region as the server codes it: provinces with their cities, and these with their districts. */
export interface CodedRegion {
  code: string
  name: string
  child?: CodedRegion[]
}

/** What stores offer, in groups. */
export interface ServiceGroup {
  id: number
  name: string
  childlist: { id: number; name: string }[]
}

export interface RegistrationApi {
  'GET /merch/pcd': { send: { pid: 'all' }; data: CodedRegion[] }
  'GET /index/getAllGroupStore': { send: Nothing; data: ServiceGroup[] }
  /** What the user has picked on the map page: `lonlat` is longitude, comma, latitude. Nothing when it has been taken. */
  'GET /index/getPeriphery': { send: Nothing; data: { address: string; lonlat: string } | null }
  /** The pick has been taken. */
  'POST /index/setPeriphery': { send: Nothing; data: null }
}
