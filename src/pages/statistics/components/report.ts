import type { ShownList, SortOption } from '@/components/list/ListView/useList'
import { bothOrders } from '@/components/list/sorts'
import type { LineField } from '@/components/record/RecordLines.vue'
import type { ColorName } from '@/utils/enums/colors'

export interface Figure {
  label: string
  /** 0 unless given */
  value?: string | number
}

export interface Heading {
  title?: string
  /** One of the app's marks, or the name of one of the kit's */
  icon?: string
  color?: ColorName
}

/** A list of the statistics. Its rows are a table of `columns`, cards of `lines`, or what the page draws. */
export interface Report<Row> extends Heading {
  list: ShownList<Row>
  /** The levels that the user has come through */
  trail?: readonly string[]
  figures?: readonly Figure[]
  /** The first one names the row. */
  columns?: readonly { name: string; text(row: Row): string | number | undefined }[]
  /** A tap on a row of the table */
  open?(row: Row): void
  lines?: readonly LineField<Row>[]
}

export const defineReport = <Row>(report: Report<Row>) => report

/** "无排序" lists like the descending order. */
export function sortBy(name: string, field: string): SortOption[] {
  return [{ name: '无排序', value: `${field} desc` }, ...bothOrders(name, field)]
}
