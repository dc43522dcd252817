import { computed, reactive, shallowRef } from 'vue'
import type { PreprocessProp } from '@/utils/helpers/value'

export interface Column<Row> extends PreprocessProp<Row> {
  /** Stands in the heading */
  name: string
}

export interface Columns<Row> {
  readonly available: readonly Column<Row>[]
  /** The `prop` of each column that is ticked, in any order */
  chosen: string[]
  /** In the order of the table */
  readonly shown: readonly Column<Row>[]
  /** Ticks are kept, but change the table only with `apply`, which the chooser's "确认" calls. */
  readonly needsConfirm: boolean
  apply(): void
}

/** The columns of a table, of which the user sees one to three at a time. */
export function useColumns<Row>(
  available: readonly Column<Row>[],
  chosenAtFirst: readonly string[],
  { needsConfirm = false } = {},
): Columns<Row> {
  const applied = shallowRef(chosenAtFirst)
  const columns: Columns<Row> = reactive({
    available,
    chosen: [...chosenAtFirst],
    shown: computed(() =>
      available.filter(({ prop }) => (needsConfirm ? applied.value : columns.chosen).includes(prop)),
    ),
    needsConfirm,
    apply() {
      applied.value = [...columns.chosen]
    },
  }) as Columns<Row>
  return columns
}
