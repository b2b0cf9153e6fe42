import { ref } from 'vue'
import type { WarehouseFrame } from '@/api/frames'
import { listen } from '@/platform/events'
import { sendFrame } from '@/platform/gateway'
import { whileShown } from '@/platform/page'
import { userinfo } from '@/store/user'

/** What the warehouse has paid out to the user. The server only tells those who ask. */
export function useWarehousePayout() {
  const payout = ref<WarehouseFrame>()
  const forget = () => (payout.value = undefined)

  listen('getShopWarehouse', frame => (payout.value = frame))
  whileShown(() => {
    const rollingSend = userinfo() && setInterval(sendFrame, 1000, { type: '_shop_warehouse' })
    return () => clearInterval(rollingSend)
  })
  return { payout, forget }
}
