/** Who carries parcels, with the number of their service. */
export interface Courier {
  name: string
  logo: string
  tel: string
}

export interface Tracking {
  kuaidi: Courier
  express_no: string
  /** What the courier has reported, the latest first. */
  express: { id: number; status: string; context: string; time: string }[]
}

export interface ParcelApi {
  'POST /corvex/order/getLogistics': { send: { id: string }; data: Tracking }
  'POST /corvex/groups/order/getLogistics': { send: { id: string }; data: Tracking }
}
