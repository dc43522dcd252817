import type { Goods } from '@/api/storage/common'
import { withUnit } from '../goods/goodsRows'

export const unitOf = (goods?: Goods) => goods?.unit || '暂无'

/** 2.5 米 */
export const amountOf = (quantity: number, goods?: Goods) => withUnit(quantity, unitOf(goods))

/** What tells goods apart in a sentence */
export const goodsLabel = ({ name, specification }: Omit<Goods, 'id'> = {}) =>
  [name, specification].filter(Boolean).join(' ')
