import type { ResultParams, ResultScope, StaffPosition } from '@/api/voiceAssistant'
import type { PagePath } from '@/config/pages'
import { openPage } from '@/utils/helpers/openPage'

/** What a result page is handed. Most ask the server by the `params`; some show the `list`. */
export interface VoiceResultPageEntry {
  scope?: ResultScope
  params?: ResultParams
  list?: readonly object[]
  /** Of cash records: "收款" or "付款" */
  type?: string
  /** Of attendance: the first day of the period */
  startTime?: string
  gps?: StaffPosition
}

export interface ResultOpening {
  hears: { initialize: VoiceResultPageEntry }
}

const folder = 'pages/voiceAssistant/pages/message/answer/result/'

type NameOf<Path> = Path extends `${typeof folder}${infer Name}` ? Name : never
export type ResultPage = NameOf<PagePath>

export function openResult(name: ResultPage, data: VoiceResultPageEntry): void {
  openPage(`${folder}${name}`, {}, { emits: [{ name: 'initialize', data }] })
}
