// How the lines of a plan are sorted and filtered. Who counts blind must not learn the books that way.
import { choiceFilter, numberRangeFilter, textFilter, yesOrNo } from '@/components/list/filters'
import { defaultOr } from '@/components/list/sorts'
import { StorageCheckStoreItemCheckType } from '@/utils/enums/storage/checkStore'

const { consistent, inconsistent } = StorageCheckStoreItemCheckType

export function lineSorts({ isBlind = false } = {}) {
  return defaultOr({
    按货架位置降序: 'storeShelf.str desc',
    按货架位置升序: 'storeShelf.str asc',
    ...(!isBlind && { 按可用库存倒序: 'number desc', 按可用库存升序: 'number asc' }),
    按物料名称倒序: 'goodsCode.name desc',
    按物料名称升序: 'goodsCode.name asc',
  })
}

export function lineFilter({ isBlind = false, byHandling = false } = {}) {
  return [
    textFilter('物料名称', 'goodsCode.name'),
    textFilter('物料号', 'goodsCode.code'),
    textFilter('所在货位', 'storeShelf'),
    isBlind ? null : numberRangeFilter('可用数量', 'number', '数量', 1),
    choiceFilter('是否标记', 'mark', yesOrNo),
    choiceFilter('标记状态', 'markType', [consistent, inconsistent]),
    byHandling ? choiceFilter('是否处理', 'process', yesOrNo) : null,
    choiceFilter('出库中物料', 'waitConfirmOutstoreNumber', yesOrNo),
  ]
}
