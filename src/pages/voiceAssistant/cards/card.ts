// What a result card is made of, and the pieces that several cards share.
import type { VNode } from 'vue'
import type { PlotGroup, ResultParams, ResultScope } from '@/api/voiceAssistant'
import { type Amount, toYuan } from '@/utils/amounts'
import { digit2Voice } from '../speakable'

/** The data of a result: its own figures and rows beside what all have */
export type Result<Own = unknown> = { scope: ResultScope; params: ResultParams } & Partial<Own>

type Word = string | number | undefined

/** Words, of which the figures stand in red */
export type Sentence = (Word | { red: Word })[]

export const red = (figure: Word) => ({ red: figure })

/** Leaves out what is missing. */
export const words = (...pieces: Word[]) => pieces.join('')
export const spaced = (...pieces: Word[]) => pieces.filter(Boolean).join(' ')

export const textOf = (sentence: Sentence) =>
  words(...sentence.map((piece) => (typeof piece === 'object' ? piece.red : piece)))

export const speakPrefix = 'Pello查询到'
export const found = (...sentence: Sentence) => speakPrefix + textOf(sentence)

export const spokenMoney = (fen: Amount) => digit2Voice(toYuan(fen))

/** "张三等人": the further words belong to a name only. */
export const staffAndOther = ({ staff, other }: ResultScope) => (staff ? words(staff, other) : '')

export interface CardRow {
  title: Word
  /** In small print below the title */
  note?: Sentence
  /** In red at the right */
  figure?: string
  open?(): void
}

export interface CardLink {
  text: string
  icon?: string
  open(): void
}

export interface Card {
  header?: Sentence
  /** What a card shows that is no row */
  body?: () => VNode
  rows?: readonly CardRow[]
  link?: CardLink
  spoken: string
}

/** Each names the data of its own kind, which is what it is called with. */
export type CardDefinition = { of(data: Result): Card }['of']

/** A card that says what its header shows */
export const stating = (...header: Sentence) => ({ header, spoken: found(...header) })

export const details = (open: () => void): CardLink => ({ text: '查看实时详情', open })
export const more = (open: () => void): CardLink => ({ text: '查看更多', open })

export function plotRow({ name, wygroup, total }: PlotGroup, unit: string, open: () => void): CardRow {
  return { title: words('项目：', name), note: [wygroup], figure: words(total ?? 0, unit), open }
}

export function narrowedTo(params: ResultParams | undefined, { _id = '', name }: PlotGroup): ResultParams {
  return { ...params, plot: { id: _id, name } }
}
