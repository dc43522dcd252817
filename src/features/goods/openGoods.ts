import type { Goods } from '@/api/storage/common'
import { openPage } from '@/utils/helpers/openPage'

/** Shows the goods code of a line. */
export function openGoodsOf({ goodsCode }: { goodsCode?: Goods }): void {
  if (goodsCode) openPage('pages/storage/goodsCode/info', { id: goodsCode.id })
}
