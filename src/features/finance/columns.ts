// Makers of the columns of a finance list. The path to a column's value is also its key.
import type { InTable } from '@/components/dialog/ListModal/settings'
import type { Column } from '@/components/list/ColumnList/useColumns'
import { toYuan } from '@/utils/amounts'
import { day, nameOf } from '@/utils/formats'
import type { Path } from '@/utils/helpers/value'

function maker(parser?: InTable<[value: unknown]>) {
  return <Row>(name: string, prop: Path<NoInfer<Row>>): Column<Row> => ({ name, prop, parser })
}

export const textColumn = maker()
/** Of a linked record, or of several */
export const nameColumn = maker(nameOf)
export const dayColumn = maker(day)
/** Of fen. A missing amount is 0. */
export const moneyColumn = maker(toYuan)

/** The cells show two lines at most. */
export function clamped<Row>(column: Column<Row>): Column<Row> {
  return { ...column, class: 'clamped' }
}
