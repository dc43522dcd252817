/*
 * Builds the cards for storage messages: requests, purchases and offers, deliveries out of the
 * store, and date reminders for goods. The three kinds of sheet each have a builder that takes a
 * finished title, so the makers decide only the wording and whether a handler is added. Result
 * makers wrap such a card to append who dealt with it. Numbers in storage units pass through the
 * parsers before they are shown, while counts of kinds go into their row as sent.
 */
import { parseStorageNumber, parseStoragePrice } from '@/utils/amounts'
import { notEmptyInput } from '@/utils/helpers/common'
import {
  type CardMaker,
  dayRow,
  linkTo,
  type PushMessageContent,
  type Reference,
  row,
  type Sent,
  timeRow,
} from './card'

interface Sheet {
  id: string
  staff: Reference
  /** Who has decided for the company */
  approvalStaff: Reference
  /**
   * Who has decided on the client's side, as opposed to `approvalStaff`.
   */
  clientProcessInfo: { staff?: Reference } | null
  status: Reference
  project: Reference
  /** Kinds of goods */
  goodsCodeCount: Sent
  /** In tenths */
  totalNumber: number
  /** In fen, or a text that stands for it */
  totalPrice: number | string
  time: number
}

type Info = Partial<Sheet>

/**
 * The fallback keeps titles readable: with no staff, a request is headed "员工 的 物料申请".
 */
const staffName = (staff: Reference | undefined) => staff?.str ?? '员工'
/**
 * Takes the two values instead of the payload because sheets call the first `goodsCodeCount` and
 * deliveries call it `goodsCount`. Only the total needs parsing, as it is held in tenths.
 */
const goods = (count: Sent | undefined, totalNumber: number | undefined) => [
  row('物料种类', count),
  row('物料数量', parseStorageNumber(totalNumber)),
]

/**
 * Shared by request and purchase sheets. Offers don't use it, since their labels differ and the
 * price stands between the goods and the person.
 */
const requestRows = (info: Info) => [
  ...goods(info.goodsCodeCount, info.totalNumber),
  row('申请人', info.staff?.str),
  timeRow('申请时间', info.time),
]

function applysheet(title: string, info: Info): PushMessageContent {
  return { title, url: linkTo('pages/storage/applysheet/info', { id: info.id }), rows: requestRows(info) }
}

/**
 * A request card with the project put in front; the rest of its rows must stay in step with
 * `requestRows`.
 */
function procurementsheet(title: string, info: Info): PushMessageContent {
  return {
    title,
    url: linkTo('pages/storage/procurementsheet/info', { id: info.id }),
    rows: [row('项目', info.project?.str), ...requestRows(info)],
  }
}

function offersheet(title: string, info: Info): PushMessageContent {
  return {
    title,
    url: linkTo('pages/storage/offersheet/info', { id: info.id }),
    rows: [
      row('项目', info.project?.str),
      ...goods(info.goodsCodeCount, info.totalNumber),
      row('报价总额', parseStoragePrice(info.totalPrice)),
      row('报价人', info.staff?.str),
      timeRow('报价时间', info.time),
    ],
  }
}

/**
 * Returns a copy with the handler as the last row and leaves the card it was given unchanged. The
 * staff is passed in because the deciding side differs between messages.
 */
function handledBy(staff: Reference | undefined, card: PushMessageContent): PushMessageContent {
  return { ...card, rows: [...card.rows, row('处理人', staff?.str)] }
}

const sheetCards = {
  user_v6_storage_applysheet_require: (info) => applysheet(`${staffName(info.staff)} 的 物料申请`, info),
  user_v6_storage_applysheet_result: (info) => {
    // With staff "李工" and status "同意" the title reads "李工 同意 物料申请"; with neither it reads "员工 已处理
    // 物料申请". The name is the decider's, while the applicant still appears in the rows.
    const title = `${staffName(info.approvalStaff)} ${info.status?.str ?? '已处理'} 物料申请`
    return handledBy(info.approvalStaff, applysheet(title, info))
  },
  user_v6_storage_applysheet_sent: (info) => applysheet('物料申请抄送提醒', info),
  user_v6_storage_procurementsheet_require: (info) =>
    procurementsheet(`${staffName(info.staff)} 的 物料采购申请`, info),
  user_v6_storage_procurementsheet_result: (info) => {
    const title = `${staffName(info.approvalStaff)} ${info.status?.str ?? '已处理'} 物料采购申请`
    return handledBy(info.approvalStaff, procurementsheet(title, info))
  },
  user_v6_storage_procurementsheet_sent: (info) => procurementsheet('物料采购申请抄送提醒', info),
  user_v6_storage_offersheet_require: (info) => offersheet(`${staffName(info.staff)} 的 物料报价`, info),
  // The two offer results differ in whose decision they report: this one names the company's
  // `approvalStaff`, the next one the staff in `clientProcessInfo`. Swapping them would show the
  // wrong handler.
  user_v6_storage_offersheet_result_client: (info) =>
    handledBy(info.approvalStaff, offersheet(`物料报价${info.status?.str ?? '处理结果'}`, info)),
  user_v6_storage_offersheet_result_customer: (info) =>
    handledBy(info.clientProcessInfo?.staff, offersheet(`物料报价 ${info.status?.str ?? '已处理'}`, info)),
  user_v6_storage_offersheet_sent: (info) => offersheet('物料报价抄送提醒', info),
} satisfies Record<string, CardMaker<Sheet>>

/**
 * Unlike a sheet, a delivery has its status as plain text, so it is put straight into the title
 * without reading `str`.
 */
interface Outstore {
  id: string
  from: Reference
  to: Reference
  staff: Reference
  goodsCount: Sent
  totalNumber: number
  /** In words */
  status: string
  cancel: { reason?: { content?: string } | null } | null
}

const outstorePage = ({ id }: Partial<Outstore>) => linkTo('pages/storage/outstore/infoOutstore', { id })

const outstoreCards = {
  user_v6_storage_outstore_require: (info) => ({
    title: `${staffName(info.staff)} 的 物料出库`,
    url: outstorePage(info),
    rows: [
      row('物料来源', info.from?.str),
      ...goods(info.goodsCount, info.totalNumber),
      row('出库人', info.staff?.str),
    ],
  }),
  user_v6_storage_outstore_result: (info) => {
    // The reason lies two nullable levels deep, and a delivery that wasn't cancelled may have
    // none. The remark row is added only when there is text to show, so no empty label appears.
    const remark = info.cancel?.reason?.content
    return {
      title: `物料出库已${info.status ?? ''}`,
      url: outstorePage(info),
      rows: [
        row('物料来源', info.from?.str),
        row('物料去处', info.to?.str),
        ...goods(info.goodsCount, info.totalNumber),
        row('操作人', info.staff?.str),
        ...(notEmptyInput(remark) ? [row('操作备注', remark)] : []),
      ],
    }
  },
} satisfies Record<string, CardMaker<Outstore>>

interface GoodsReminder {
  id: string
  name: string
  remind: { title?: string; time?: number; remark?: string } | null
}

const goodsCards = {
  // The reminder is a nested object that may be null, while the id and name of the goods sit
  // beside it. Its time is shown by `dayRow`, not `timeRow`.
  user_v6_storage_goodscode_time: ({ id, name, remind }) => ({
    title: '物料日期提醒',
    url: linkTo('pages/storage/goodsCode/info', { id }),
    rows: [
      row('物料名称', name),
      row('提醒标题', remind?.title),
      dayRow('提醒时间', remind?.time),
      row('提醒描述', remind?.remark),
    ],
  }),
} satisfies Record<string, CardMaker<GoodsReminder>>

/** Documents of the stores */
export const storageCards = { ...sheetCards, ...outstoreCards, ...goodsCards }
