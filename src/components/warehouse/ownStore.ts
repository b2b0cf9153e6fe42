import { shallowRef } from 'vue'
import type { StoreDetail } from '@/api/stores'
import { onShow } from '@/platform/page'
import { call } from '@/platform/request'
import { storage } from '@/platform/storage'
import { sameUser, userinfo } from '@/store/user'

/** The store of which the user is the owner: as it was at the last visit, until the server tells more. */
export function useOwnStore() {
  const store = shallowRef<StoreDetail>()

  async function load() {
    store.value = storage.get('UserShopInfo')
    if (!userinfo()) return
    const isSame = sameUser()
    const own = await call('GET /user/getUserShopInfo', {})
    if (own.code !== 1) return
    const { code, data } = await call('GET /shop/detail', { shop_id: own.data.id })
    if (code !== 1 || !isSame()) return
    storage.set('UserShopInfotype', true)
    storage.set('UserShopInfo', (store.value = data))
  }

  onShow(load)
  return store
}
