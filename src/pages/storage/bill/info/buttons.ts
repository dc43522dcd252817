import type { StorageBillRecord } from '@/api/storage/bill'
import { StorageBillFromTypes } from '@/utils/enums/storage/bill'

type Rights = { readonly [Alias in 'edit' | 'over' | 'del']?: boolean }

/** The changes that are offered. Prices that stand in a quotation are binding. */
export function buttonsOf(bill: StorageBillRecord | undefined, rights: Rights) {
  const may = (alias: keyof Rights) =>
    bill?.from === StorageBillFromTypes.freeDeliveryAutoBuild && Boolean(rights[alias])
  return {
    edit: may('edit'),
    editPrice: may('edit') && !bill?.offersheetId,
    over: may('over') && !bill?.overMsg,
    delete: may('del'),
  }
}
