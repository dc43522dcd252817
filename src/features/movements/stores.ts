// Stores and their shelves: what they are, and the lists that pick them.
import type { APICall, PagingReply } from '@/api/createAPI'
import { injectAPIData } from '@/api/derivedCalls'
import type { KeywordRequest, StoreRow } from '@/api/storage/common'
import { instore } from '@/api/storage/instore'
import type { ShelfRow, StoreReference } from '@/api/storage/movement'
import type { ListModalSettings } from '@/components/dialog/ListModal/settings'
import { namedList, toReference } from '@/components/dialog/pickLists'
import { useStaffStore } from '@/stores/staff'
import type { Tag } from '@/utils/enums/colors'
import { getEnumById } from '@/utils/enums/EnumMaker'
import { StorageStoreTypes } from '@/utils/enums/storage/goods'
import { nameOf } from '@/utils/formats'

type Typed = { type?: { id: string } } | null | undefined

/** Only these have shelves. */
export const isCompanyStore = (store: Typed) => store?.type?.id === StorageStoreTypes.company.id

/** "[场地]" or "[个人]" */
export function storeTag(store: Typed): Tag | undefined {
  const type = getEnumById(StorageStoreTypes, store?.type?.id)
  return type && { str: `[${type.str.slice(0, 2)}]`, class: type.class }
}

/** The personal store of whoever is signed in */
export function ownStore(): StoreReference | null {
  const { info } = useStaffStore()
  const { id, str } = StorageStoreTypes.staff
  return info ? { ...toReference(info), type: { id, str } } : null
}

/** [场地库房] 总库 */
export const storeText = ({ type, name = '' }: StoreRow) => `[${nameOf(type)}] ${name}`

/** Picks a `StoreReference`. */
export function storeList(title: string, api: APICall<KeywordRequest, PagingReply<StoreRow>>): ListModalSettings {
  return {
    ...namedList(title, api),
    enableClearButton: true,
    listItemText: storeText,
    resultFormatter: (store: StoreRow): StoreReference => ({ ...toReference(store), type: store.type }),
  }
}

/** To lay over a list whose "确定" answers the text that was typed */
export const orTyped = { selectKeywords: true, enableClearButton: true, enableSelectConfirmButton: true }

/** Picks a shelf of a store, or takes its name as typed. */
export function shelfList(store: StoreReference, goods?: { id: string }): ListModalSettings {
  return shelfListFrom(injectAPIData(instore.getStoreShelfList, { store, goodsCode: goods ? { id: goods.id } : null }))
}

/** The same with the shelves that another call answers. */
export function shelfListFrom(shelves: ListModalSettings['dataSource']): ListModalSettings {
  return {
    ...namedList('选择库存位置', shelves),
    ...orTyped,
    height: '60vh',
    searchPlaceholder: '请输入或选择一个库存位置，格式（架号-层号-位置）',
    listItemText: 'mergeName',
    resultFormatter: ({ id, mergeName = '' }: ShelfRow) => ({ id, str: mergeName }),
  }
}
