import type { ResultKind } from '../../../src/utils/enums/voiceAssistant'
import { day, now, spanOf, timeText } from '../../clock'
import type { Staff } from '../../people'
import type { Reference } from '../../reference'
import type { Fields } from '../../request'

/** One kind of result, and the question that asks for it */
export interface Topic<Row = Fields> {
  question: string
  /** Of a ranking: asks with `isWhole` for all the staff, who are more than its card has room for. */
  wholeQuestion?: string
  /** What the question is narrowed to. The app sends it back with each page of the rows. */
  params?(staff: Staff): Fields
  /** All the rows behind the answer */
  rows?(params: Fields, staff: Staff): Row[]
  /** The answer's words and figures, and the rows that its card shows */
  answer(rows: Row[], staff: Staff): Fields
  /** Beside a page of the rows */
  total?(rows: Row[]): number
  /** The rows are listed by plots, unless the `params` name one. */
  placeOf?(row: Row): { plot?: Reference; wygroup?: Reference }
}

export type Topics = Partial<Record<ResultKind, Topic<object>>>

/** Lets the functions of a topic know the type of its rows. */
export const topic = <Row extends object>(given: Topic<Row>): Topic<Row> => given

export const cardOf = ({ id, name, clientTeam }: Staff) => ({ id, name, clientTeam })

export function thisMonth(): [number, number] {
  const { first, last } = spanOf(timeText(now()).slice(0, 7))!
  return [first, last]
}

export const lastDays = (days: number): [number, number] => [now() - days * day, now()]

export const isIn = (time: number | undefined, [first, last]: number[]) =>
  Number(time) >= first! && Number(time) <= last!

export const plotCountOf = (rows: { plot?: Reference }[]) => new Set(rows.map(({ plot }) => plot?.id)).size

/** The highest figure first. Who has none is listed in the whole ranking only. */
export function ranked(staff: Staff[], field: string, figureOf: (staff: Staff) => number, isWhole?: boolean) {
  return staff
    .map((one) => ({ one, figure: figureOf(one) }))
    .filter(({ figure }) => isWhole || figure > 0)
    .sort((a, b) => b.figure - a.figure)
    .map(({ one, figure }): Fields => ({ ...cardOf(one), [field]: figure }))
}

/** The rows as a card or a page lists them */
export function listOf({ placeOf }: Topic<object>, rows: object[], params: Fields): object[] {
  if (!placeOf) return rows
  if (params.plot) return rows.filter((row) => placeOf(row).plot?.id === params.plot.id)
  const groups = new Map<unknown, { total: number }>()
  for (const { plot, wygroup } of rows.map(placeOf)) {
    const group = groups.get(plot?.id) ?? { _id: plot?.id, name: plot?.str, wygroup: wygroup?.str, total: 0 }
    group.total += 1
    groups.set(plot?.id, group)
  }
  return [...groups.values()].sort((a, b) => b.total - a.total)
}
