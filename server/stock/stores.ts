import { StorageStoreTypes } from '../../src/utils/enums/storage/goods'
import { Collection } from '../collection'
import { type Reference, refer } from '../reference'
import { shared } from '../shared'

export interface Store {
  id: string
  name: string
  type: Reference
  address: string
  /** Of a personal store: its holder */
  chargeMan: (Reference & { mobile: string })[]
  imageList: { url: string }[]
}

/** How records name a store. */
export type StoreReference = Reference & { type: Reference }

export const referToStore = (store: Store): StoreReference => ({ ...refer(store), type: store.type })

/** A rack, or with the rack as `fid` a place in it. Only the company's stores have them. */
export interface Shelf {
  id: string
  fid: string
  name: string
  mergeName: string
  storeId: string
}

/** The two stores of the company, then a personal one for each member of staff, under their id and name. */
export const storesOf = shared(({ staff }) => {
  const stores = new Collection<Store>('stores')
  const shelves = new Collection<Shelf>('shelves')

  function open(name: string, { id, str }: Reference, address: string, keepers: typeof staff.rows): Store {
    const chargeMan = keepers.map((keeper) => ({ ...refer(keeper), mobile: keeper.mobile }))
    return stores.add({ name, type: { id, str }, address, chargeMan, imageList: [] })
  }

  function putUp(store: Store, racks: string[]): void {
    for (const rack of racks) {
      const { id } = shelves.add({ name: rack, fid: '0', mergeName: rack, storeId: store.id })
      for (const place of ['上层', '中层', '下层']) {
        shelves.add({ name: rack + place, fid: id, mergeName: `${rack}-${place}`, storeId: store.id })
      }
    }
  }

  const storekeepers = staff.rows.filter(({ place }) => place.str === '库管员')
  const main = open('总库', StorageStoreTypes.company, '西湖区文溪路66号', storekeepers)
  const branch = open('滨江分库', StorageStoreTypes.company, '滨江区江畔路9号', storekeepers)
  putUp(main, ['A区1号货架', 'A区2号货架', 'B区1号货架'])
  putUp(branch, ['东墙货架'])
  for (const member of staff.rows) open(member.name, StorageStoreTypes.staff, '', [member]).id = member.id

  /** The shelf that a form names. A typed name that the store doesn't know puts up a new one. */
  function shelfIn(storeId: string, named?: Reference | string | null): Reference | undefined {
    if (!named) return undefined
    if (typeof named !== 'string') return named
    const find = (name: string) => shelves.rows.find((one) => one.storeId === storeId && one.mergeName === name)
    const putUpAs = (name: string, fid: string) => find(name) ?? shelves.add({ name, fid, mergeName: name, storeId })
    const rack = putUpAs(named.split('-')[0]!, '0')
    return { id: putUpAs(named, rack.id).id, str: named }
  }

  return {
    stores,
    shelves,
    main,
    branch,
    shelfIn,
    personalStoreOf: (member: { id: string }) =>
      stores.rows.find(
        ({ type, chargeMan }) => type.id === StorageStoreTypes.staff.id && chargeMan[0]?.id === member.id,
      ),
    /** Where goods can lie in a store */
    placesIn: (storeId: unknown) => shelves.rows.filter((shelf) => shelf.storeId === storeId && shelf.fid !== '0'),
  }
})
