// What the compass and its history show of a repair.
import type { LinkedDocument, LinkedDocuments } from '@/api/order/records'
import type { RepairOverview, RepairOverviewRecord } from '@/api/order/repair'
import { documentKinds } from '@/features/orders/documentKinds'
import { elevatorTitle } from '@/features/orders/orderTexts'
import type { ColorName, Tag } from '@/utils/enums/colors'
import { EnumMaker, getEnumById } from '@/utils/enums/EnumMaker'
import { joinNames, minute, nameOf, second, timeFormat } from '@/utils/formats'
import { momentDurationFormat } from '@/utils/helpers/date'

/**
 * The ids are the values that records carry in `expireStatus` and in
 * `repairOverviewConfig.status`.
 */
export const Overdue = EnumMaker([
  ['general', { id: 'general', str: '超时', class: 'yellow' }],
  ['severe', { id: 'severe', str: '严重超时', class: 'red' }],
])

/** "…" before the first answer: an unknown number is not 0. */
export const counterText = (answer: RepairOverview | undefined, name: keyof NonNullable<RepairOverview['total']>) =>
  answer ? String(answer.total?.[name] ?? 0) : '…'

export type CompassRow = ReturnType<typeof commonParts> & { overdue?: Tag; diffTime: string }

/** `now` is in unix seconds. */
export function runningRow(record: RepairOverviewRecord, now = Date.now() / 1000): CompassRow {
  // For a repair still going on, the length is computed from `now`; a start time of 0 or none
  // leaves it empty.
  return {
    ...commonParts(record),
    overdue: getEnumById(Overdue, record.expireStatus),
    // The phone's clock may be behind the server's.
    diffTime: record.startTime ? lengthText(Math.max(0, now - record.startTime)) : '',
  }
}

/**
 * An ended repair brings its length along in `diffTime`, and its overdue state sits in
 * `repairOverviewConfig`, not in `expireStatus`.
 */
export function endedRow(record: RepairOverviewRecord): CompassRow {
  return {
    ...commonParts(record),
    overdue: getEnumById(Overdue, record.repairOverviewConfig?.status),
    diffTime: record.diffTime ? lengthText(record.diffTime) : '',
  }
}

/**
 * `trunc` cuts the rest instead of rounding: 119 seconds read 1分钟. Leading units that are zero are
 * left out, later ones stay, as in 1天0小时0分钟.
 */
const lengthText = (seconds: number) =>
  momentDurationFormat(seconds, 'Y年M个月D天h小时m分钟', { trunc: true, useGrouping: false })

/**
 * Everything that running and ended rows share; the two callers add `overdue` and `diffTime`.
 */
function commonParts(record: RepairOverviewRecord) {
  const { remark = [], push } = record.repairOverviewConfig ?? {}
  // Null and empty notes go first, so that `last` below is a note with content.
  const notes = remark
    .filter((note) => note && Object.keys(note).length > 0)
    .map((note) => ({ text: note.remark ?? '', staff: nameOf(note.staff), time: minute(note.time) }))
  // Takes the notes to be in order of time. Line breaks are removed for `progress` alone; `notes`
  // keeps the text as written.
  const last = notes.at(-1)
  return {
    id: record.id,
    elevatorId: record.elevator?.id,
    position: elevatorTitle(record.elevator),
    staff: joinNames(record.clientgroup?.staff, ','),
    startTime: second(record.startTime),
    endTime: second(record.endTime),
    notes,
    progress: last ? `${last.text.replace(/[\r\n]/g, '')} (${last.staff}   ${last.time})` : '暂无补充说明',
    reminders: (push?.log ?? []).filter(Boolean).map(({ time, staffList }) => ({
      time: timeFormat('MM-DD HH:mm')(time),
      staff: joinNames(staffList, ','),
    })),
    documentCounts: documentCounts(record),
    documents: documentsOf(record),
  }
}

/**
 * The order here is the order of the counts on screen, independent of `documentKinds`.
 */
const capsules: [list: keyof LinkedDocuments, name: string, color: ColorName][] = [
  ['procurementsheetList', '采购申请', 'red'],
  ['offersheetList', '物料报价', 'yellow'],
  ['applysheetList', '物料申请', 'red'],
  ['instoreList', '入库单', 'green'],
  ['outstoreList', '出库单', 'grey'],
  ['deliveryList', '流转单', 'red'],
]

function documentCounts(record: LinkedDocuments): Tag[] {
  // A kind with no documents, or whose list is missing, adds no tag rather than a zero.
  return capsules.flatMap(([list, name, color]) => {
    const count = record[list]?.length
    return count ? { str: `${name} ${count}`, class: color } : []
  })
}

/**
 * Documents of these kinds are dated by `date`, all others by `inTime`. `documentsOf` needs this
 * to sort them on one scale.
 */
const movesStock: (keyof LinkedDocuments)[] = ['instoreList', 'outstoreList', 'deliveryList']

/** The latest first. Those of one second keep the order of their kinds. */
function documentsOf(record: LinkedDocuments) {
  // Goes through the kinds in their fixed order, and the stable sort keeps that order for equal
  // times. A document without a time counts as 0 and sinks to the end.
  return documentKinds
    .flatMap((kind) =>
      (record[kind.list] ?? []).filter(Boolean).map((document) => ({
        id: document.id,
        page: kind.page,
        staff: nameOf(document.staff),
        action: kind.action,
        object: (kind.describe?.(document) ?? '') + (kind.list === 'applysheetList' ? ' 。' : ''),
        status: statusOf(kind, document),
        time: (movesStock.includes(kind.list) ? document.date : document.inTime) ?? 0,
      })),
    )
    .sort((a, b) => b.time - a.time)
}

/** The server's own word in the kind's colour. A stock-out only tells whether it was received. */
function statusOf(kind: (typeof documentKinds)[number], document: LinkedDocument): Tag | undefined {
  // The flag arrives here as `isConfirm`, so it is handed to `tag` under the name `confirm`.
  const known = kind.tag?.({ ...document, confirm: document.isConfirm })
  // A stock-out's own `status` is ignored: even with the word 别的 it shows 待确认.
  if (kind.list === 'outstoreList') return known
  // No word from the server means no tag; a word whose id the kind doesn't know is shown in red.
  return document.status?.str ? { str: document.status.str, class: known?.class ?? 'red' } : undefined
}
