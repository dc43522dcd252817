import { ref, watch } from 'vue'
import {
  getInfoDelivery,
  getInfoDetails,
  getInfoInstore,
  getInfoOutstore,
  getInfoStoreGoods,
  getInfoSupplier,
} from '@/api/storage/goodsCode'
import { useRecord } from '@/mixins/useRecord'

/** What the six tabs of a goods code show. Each loads when it is first chosen, and again after a failure or a refresh. */
export function useGoodsTabs(id: string) {
  const lazily = { lazy: true, empty: {} }
  const tabContent = {
    details: useRecord(getInfoDetails, { id }, { lazy: true, onFailure: 'close' }),
    supplier: useRecord(getInfoSupplier, { id }, { lazy: true, empty: [] }),
    storeGoods: useRecord(getInfoStoreGoods, { id }, lazily),
    instore: useRecord(getInfoInstore, { id }, lazily),
    outstore: useRecord(getInfoOutstore, { id }, lazily),
    delivery: useRecord(getInfoDelivery, { id }, lazily),
  }
  type Tab = keyof typeof tabContent

  const currentTab = ref<Tab>('details')
  const asked = new Set<Tab>()

  function load(tab: Tab): void {
    if (!asked.has(tab) || tabContent[tab].state === 'failed') void tabContent[tab].reload()
    asked.add(tab)
  }
  watch(currentTab, load)

  function refresh(): void {
    asked.clear()
    load('details')
    load(currentTab.value)
  }

  return { tabContent, currentTab, refresh }
}
