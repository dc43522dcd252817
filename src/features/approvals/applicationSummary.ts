// What a row tells of an application.
import dayjs from 'dayjs'
import type { OfficeApplicationRecord } from '@/api/office/applicationRecords'
import type { Tag } from '@/utils/enums/colors'
import { getEnumById } from '@/utils/enums/EnumMaker'
import { OfficeApplicationStatusObj, OfficeApplicationTemplate } from '@/utils/enums/office/applicationDisplay'
import { day, halfDay, inYuan, nameOf, second } from '@/utils/formats'

export type FormKind = 'common' | 'cash' | 'sign' | 'v5Ticket'

/** None for a template type that is newer than the app. */
export function formKindOf(templateTypeId?: string): FormKind | undefined {
  return getEnumById(OfficeApplicationTemplate, templateTypeId)?.template
}

export const templateTypeOf = ({ types }: OfficeApplicationRecord) => types?.[1]?.type?.id
export const kindOf = (application: OfficeApplicationRecord) => formKindOf(templateTypeOf(application))
export const statusOf = ({ status }: OfficeApplicationRecord) => getEnumById(OfficeApplicationStatusObj, status?.id)

export type SummaryLine = [title: string, content?: string]

export const linesByKind: Record<FormKind, (application: OfficeApplicationRecord) => SummaryLine[]> = {
  common: ({ explain, remark }) => [
    ['申请事由', explain],
    ['补充说明', remark],
  ],
  sign: ({ startTime, endTime }) => [
    ['开始时间', halfDay(startTime)],
    ['结束时间', halfDay(endTime)],
  ],
  cash: ({ totalPrice, items, remark }) => [
    ['申请总额', inYuan(totalPrice)],
    ['费用类型', `${nameOf(items?.[0])} 等`],
    ['费用说明', remark],
  ],
  v5Ticket: ({ ticket, remark }) => [
    ['票据单位', ticket?.name],
    ['补充说明', remark],
  ],
}

/** What matters for a decision. An application of an unknown kind has no lines, unless a kind is given for it. */
export function applicationLines(application: OfficeApplicationRecord, otherwise?: FormKind): SummaryLine[] {
  const kind = kindOf(application) ?? otherwise
  return kind ? linesByKind[kind](application) : []
}

/** Who has to decide now, or did so last: all of the last level, or only the last one of them. */
export function approversOf(
  { managerHistory, manager }: OfficeApplicationRecord,
  whom: 'all' | 'last' = 'all',
): string {
  if (!managerHistory?.length) return nameOf(manager?.at(-1))
  const level = managerHistory.at(-1)
  return nameOf(whom === 'all' ? level : level?.at(-1))
}

/** "王建国 审批中", or when it was withdrawn. */
export function statusLine(application: OfficeApplicationRecord, whom?: 'all' | 'last'): Tag {
  const status = statusOf(application)
  const words =
    status?.key === 'revoke'
      ? [status.str, `(${second(application.cancel?.time)})`]
      : [approversOf(application, whom), status?.str]
  return { str: words.filter(Boolean).join(' '), class: status?.class ?? 'gray' }
}

export function recentDay(time?: number, today = dayjs()): string {
  const date = day(time)
  if (date === day(today.unix())) return '今天'
  return date === day(today.subtract(1, 'day').unix()) ? '昨天' : date
}
