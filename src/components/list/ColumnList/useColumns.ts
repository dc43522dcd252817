import { computed, reactive } from 'vue'
import type { PreprocessProp } from '@/utils/helpers/value'

export interface Column<Row> extends PreprocessProp<Row> {
  /** Stands in the heading */
  name: string
}

export interface Columns<Row> {
  readonly available: readonly Column<Row>[]
  /** The `prop` of each column that is shown, in any order */
  chosen: string[]
  /** In the order of the table */
  readonly shown: readonly Column<Row>[]
}

/** The columns of a table, of which the user sees one to three at a time. */
export function useColumns<Row>(available: readonly Column<Row>[], chosenAtFirst: readonly string[]): Columns<Row> {
  const columns: Columns<Row> = reactive({
    available,
    chosen: [...chosenAtFirst],
    shown: computed(() => available.filter(({ prop }) => columns.chosen.includes(prop))),
  }) as Columns<Row>
  return columns
}
