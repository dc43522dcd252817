import type { ProjectLinkManRecord, Site } from '@/api/saleService/records'
import type { LineField } from '@/components/record/RecordLines.vue'

export const addressOf = ({ area, address = '' }: Site): string => (area?.str ?? '') + address

/** A line that reads "暂无" in grey when it has no text */
export function lineOrNone<Row>(name: string, source: (row: Row) => string | undefined): LineField<Row> {
  return { name, source, empty: '暂无', class: (row) => !source(row) && 'text-gray' }
}

/** The job title in its brackets, to stand before a name */
export const jobOf = (contact?: ProjectLinkManRecord): string => (contact?.place ? `【${contact.place}】` : '')

export const contactText = ({ name = '', mobile = '' }: ProjectLinkManRecord = {}): string => `${name} - ${mobile}`
