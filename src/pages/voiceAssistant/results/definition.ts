// What tells one result page from another.
import type { ElevatorRecord } from '@/api/basic/elevator'
import type { LineField } from '@/components/record/RecordLines.vue'
import type ApplicationRow from '@/features/approvals/ApplicationRow.vue'
import type OrderCard from '@/features/orders/OrderCard.vue'
import type { CardRow } from '../cards/card'
import type { VoiceResultPageEntry } from './entry'

/** A row in one of the five looks */
export type ResultView = { open?(): void } & (
  | { look: 'line'; row: CardRow }
  | { look: 'cells'; cells: string[] }
  | { look: 'order'; card: InstanceType<typeof OrderCard>['$props'] }
  | { look: 'application'; card: InstanceType<typeof ApplicationRow>['$props'] }
  | { look: 'elevator'; elevator: ElevatorRecord; lines: LineField<ElevatorRecord>[] }
)

export interface ResultDefinition {
  /** The rows come with the entry, and the server is not asked. */
  isHanded?: boolean
  heading?(entry: VoiceResultPageEntry): string
  /** Name of an icon before the heading */
  icon?: string
  /** The head of a table */
  columns?(entry: VoiceResultPageEntry): string[]
  /** Stands before the server's sum, at the foot. */
  sumLabel?: string
  /** Each definition names the record that its own list has. */
  view(record: object, entry: VoiceResultPageEntry): ResultView
}
