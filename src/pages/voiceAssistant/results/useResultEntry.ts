import { shallowRef } from 'vue'
import type { ResultParams } from '@/api/voiceAssistant'
import { openerEvents } from '@/mixins/openerEvents'
import type { ResultOpening, VoiceResultPageEntry } from './entry'

/** What the opener has handed over last. A result page shows and asks nothing before that. */
export function useResultEntry(onEntry?: (entry: VoiceResultPageEntry) => void) {
  const entry = shallowRef<VoiceResultPageEntry>()
  openerEvents<ResultOpening>({
    initialize(given) {
      entry.value = given
      onEntry?.(given)
    },
  })
  return entry
}

/** The server's query may name the page that the card showed. The list asks for its own. */
export function queryOf(entry?: VoiceResultPageEntry): ResultParams {
  const { _page, _limit, ...query }: ResultParams & { _page?: unknown; _limit?: unknown } = entry?.params ?? {}
  return query
}
