import { EnumMaker } from '../EnumMaker'

/** What the goods picker lists: the catalogue, or the stock on the shelves of one store. */
export const StorageGoodsCodeSelectMode = EnumMaker(['goodsCode', 'goods'])

/** A store of the company, or what one member of staff holds. */
export const StorageStoreTypes = EnumMaker([
  ['company', { id: '647af2f11dbdbe585f167f64', str: '场地库房', class: 'blue' }],
  ['staff', { id: '647af3011dbdbe585f167f65', str: '个人库房', class: 'yellow' }],
])

export const StorageGoodsCodeDefaultThumbnail = '/static/imgs/default_image_nopic.png'
export const StorageGoodsCodeCategoryDefaultThumbnail = StorageGoodsCodeDefaultThumbnail

// Permission keys: who may see what goods are sold for, what they cost, and what suppliers ask.
export const StoragePermissionsAllowViewOutPrice = '/special/v6/storage/allowViewOutPrice'
export const StoragePermissionsAllowViewBasePrice = '/special/v6/storage/allowViewBasePrice'
export const StoragePermissionsAllowViewSupplierOutPrice = '/special/v6/storage/allowViewSupplierOutPrice'

/** Where stock lies that has no shelf. */
export const StorageStoreShelfDefaultShelfName = '库房暂存区'

/** The shelf of a stock line, which the server sends as a reference, as a text or not at all. */
export function shelfName(shelf: { id?: string; str?: string } | string | number | null | undefined): string {
  return String((typeof shelf === 'object' ? shelf?.str : shelf) ?? '') || StorageStoreShelfDefaultShelfName
}
