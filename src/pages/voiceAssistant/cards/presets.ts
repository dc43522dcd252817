// The query behind an answer, as the filters of the app's own lists take it.
import type { Named, Period } from '@/api/voiceAssistant'

export const referenceTo = (record?: Named) => (record?.id ? { id: record.id, str: record.name ?? '' } : null)

export const rangeOf = (period?: Period) => (period?.length ? { min: period[0], max: period[1] } : null)
