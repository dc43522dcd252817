import type { ProjectField, SavedField } from '@/api/saleService/projectCalls'
import type { SalesProjectRecord } from '@/api/saleService/records'

/** What the server changes along with a field */
const alsoSaved: Partial<Record<ProjectField, (keyof SalesProjectRecord)[]>> = {
  name: ['oldName'],
  client: ['linkClient'],
  address: ['gps', 'area'],
}

/** The project after one of its fields was saved. What the reply lacks of that field is empty now. */
export function withSavedField(
  project: SalesProjectRecord,
  field: ProjectField,
  reply: SavedField = {},
): SalesProjectRecord {
  const saved: Partial<SalesProjectRecord> = Array.isArray(reply) ? { linkClient: reply } : reply
  const names = [field, ...(alsoSaved[field] ?? [])]
  return { ...project, ...Object.fromEntries(names.map((name) => [name, saved[name]])) }
}
