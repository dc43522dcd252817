import { maintainAPI } from '@/api/order/maintain'
import type { OrderTypeId } from '@/api/order/records'
import { repairAPI } from '@/api/order/repair'
import { makeSureOfRights, permissionFlags } from '@/mixins/permissionFlags'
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

/** Inspections are never signed. */
export function useSignRights(typeId: OrderTypeId | undefined) {
  const keys = typeId && keysByType[typeId]
  const rights: SignRights = keys ? permissionFlags(keys) : {}
  /** An order that ends unsigned stays so for good: an answer that never came must not pass for a no. */
  const makeSure = async () => !keys || makeSureOfRights(keys)
  return { rights, makeSure }
}
