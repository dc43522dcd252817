import { computed, reactive, shallowRef } from 'vue'
import type { Path, PreprocessProp } from '@/utils/helpers/value'

interface AnyColumn<Row> extends PreprocessProp<Row> {
  /** Stands in the heading */
  name: string
}

/** Shows the field `prop`, or what `source` makes of the whole row: then `prop` is only the column's key. */
export type Column<Row> = Omit<AnyColumn<Row>, 'source'> &
  ({ prop: Path<Row>; source?: undefined } | { source: (row: Row) => unknown })

export interface Columns<Row> {
  readonly available: readonly AnyColumn<Row>[]
  /** The `prop` of each column that is ticked, in any order */
  chosen: string[]
  /** In the order of the table */
  readonly shown: readonly AnyColumn<Row>[]
  /** Ticks are kept, but change the table only with `apply`, which the chooser's "确认" calls. */
  readonly needsConfirm: boolean
  apply(): void
}

/** The columns of a table, of which the user sees one to three at a time: at first, unless said, the first three. */
export function useColumns<Row>(
  available: readonly Column<Row>[],
  chosenAtFirst?: readonly Path<NoInfer<Row>>[],
  { needsConfirm = false } = {},
): Columns<Row> {
  const first: readonly string[] = chosenAtFirst ?? available.slice(0, 3).map(({ prop }) => prop)
  const applied = shallowRef(first)
  const columns: Columns<Row> = reactive({
    available,
    chosen: [...first],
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
