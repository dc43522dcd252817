import { computed, shallowRef } from 'vue'
import { maintainAPI } from '@/api/order/maintain'
import type { OrderTypeId } from '@/api/order/records'
import { repairAPI } from '@/api/order/repair'
import { askPermissionsNow, permissionFlags } from '@/mixins/permissionFlags'
import { OrderMaintainCheatPermissionURL, OrderRepairCheatPermissionURL } from '@/utils/enums/order/constants'

export interface SignRights {
  /** To sign orders on the phone */
  getSignInfo?: boolean
  /** To sign for colleagues too */
  cheat?: boolean
}

const keysByType = {
  maintain: { getSignInfo: maintainAPI.getSignInfo.url, cheat: OrderMaintainCheatPermissionURL },
  repair: { getSignInfo: repairAPI.getSignInfo.url, cheat: OrderRepairCheatPermissionURL },
  inspect: undefined,
}

/** `rights` is undefined until they are known. Inspections are never signed. */
export function useSignRights(typeId: OrderTypeId | undefined) {
  const keys = typeId && keysByType[typeId]
  const flags: SignRights = keys ? permissionFlags(keys) : { getSignInfo: false }
  const askedAgain = shallowRef<SignRights>()
  const rights = computed(() => (flags.getSignInfo === undefined ? askedAgain.value : flags))

  /** An order that ends unsigned stays so for good: an answer that never came must not pass for a no. */
  async function makeSure(): Promise<SignRights | undefined> {
    if (rights.value || !keys) return rights.value
    askedAgain.value = await askPermissionsNow(keys)
    return rights.value
  }

  return { rights, makeSure }
}
