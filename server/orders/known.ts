import { idOf } from '../ids'

/** The first orders, all at 翠湖花园 1幢1单元 but the last two. Push messages, documents and tests point to them. */
export const knownOrders = {
  maintenance: idOf('orders', 1),
  repair: idOf('orders', 2),
  /** Graded bad by 王建国. 李明 and 陈志强 have to rectify it. */
  badInspection: idOf('orders', 3),
  /** The same at 1幢2单元, rectified and waiting for the review */
  rectifiedInspection: idOf('orders', 4),
  /** A fault at the first elevator that is 已报修, which nobody has taken yet */
  report: idOf('orders', 5),
}
