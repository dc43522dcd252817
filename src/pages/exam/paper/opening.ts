import type { PaperLogRequest } from '@/api/exam/paperlog'

/** `id` is a plan's, or with "paperlog" a log's. Any `pageType` means looking back. */
export type PaperOpening = { query: { id: string; pageType?: 'answer' | 'paperlog' } }

export function paperRequest({ id, pageType }: Partial<PaperOpening['query']>): PaperLogRequest {
  return { id, _type: pageType === 'paperlog' ? '' : 'plan' }
}
