import { createAPI, type ListRequest, type PagingReply, type Reference } from './createAPI'
import type { OrderRecord } from './order/records'

/** What is asked. One that the server has proposed carries further fields, which go back with it. */
export interface Question {
  text?: string
  interactionFlavor?: string
  /** Of a spoken question */
  voiceAccent?: string
  /** The server's mark of the answer that this follows up */
  markup?: unknown
  /** What was picked from the choices of an answer */
  data?: unknown
}

export interface VoiceAssistantRemoteAnswer {
  /** One of `VoiceAssistantAnswerTypes` */
  type?: string
  /** Its `type` tells which further fields it has: a name, or for a result the record of its kind. */
  data?: { type?: string | { id: string } }
  interactionFlavor?: string
  markup?: unknown
  /** How the question is to be offered again */
  historyFormat?: Question
}

export interface Greetings {
  text?: string
  tips?: string
}

/** The server's own words for what a question covered */
export type ResultScope = Partial<
  Record<'business' | 'time' | 'plot' | 'wygroup' | 'staff' | 'other' | 'client' | 'project' | 'accountName', string>
>

export interface Named {
  id: string
  name?: string
}

/** The first and the last second */
export type Period = number[]

/** The query behind a result. It goes back whole, with the fields that the app doesn't know. */
export interface ResultParams {
  plot?: Named
  wygroup?: Named
  staff?: Named
  time?: Period
  inTime?: Period
  tableName?: string
}

/** A plot with the number of its orders or elevators */
export interface PlotGroup {
  _id?: string
  name?: string
  wygroup?: string
  total?: number
}

export interface StaffPosition {
  time?: number
  formatted_address?: string
  location?: { lng?: number; lat?: number }
}

/** A cash record, bill, invoice or contract, as far as the assistant shows it. Money is fen. */
export interface FinanceRow {
  id: string
  client?: Reference
  project?: Reference
  type?: Reference
  money?: number
  notHappenedMoney?: number
  cashTime?: number
  ticketTime?: number
  startTime?: number
  endTime?: number
}

interface Opening {
  theme?: string
  greetings?: Greetings
  recommends?: Question[]
  brief?: VoiceAssistantRemoteAnswer
}

const path = '/weixin/voiceAssistant/'
const { silentSuccess } = createAPI.autoConfig

export const init = createAPI<void, Opening>(`${path}init`, silentSuccess)

/** The recording is the part "file". */
export const voice2text = createAPI<{ voiceAccent: string }, { text?: string }>(
  `${path}voice2text`,
  'upload2',
  silentSuccess,
)

/** The recording of a spoken question is the part "voice". */
export const talk = createAPI<Question, VoiceAssistantRemoteAnswer>(`${path}talk`, 'upload2', silentSuccess)

type ResultRequest = ListRequest<ResultParams & { _type: string }>
/** `total` is the sum of all rows in fen; of unsigned orders it is their number. */
type ResultRows<Row> = PagingReply<Row> & { total?: number }

/** The rows behind a result, of the kind that its `params` stand for */
export const getList = createAPI<ResultRequest, ResultRows<object>>(`${path}getList`, silentSuccess)
export const getOrderList = createAPI<ResultRequest, ResultRows<OrderRecord>>(getList.url, silentSuccess)
