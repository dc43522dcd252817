// Reads what the form of each kind sends, as the record keeps it.
import type { OfficeApplicationRecord } from '../../../src/api/office/applicationRecords'
import { sum, toFen } from '../../../src/utils/amounts'
import { timeOn } from '../../clock'
import { idOf } from '../../ids'
import { refuse } from '../../operation'
import type { Fields } from '../../request'

type Contents = Omit<OfficeApplicationRecord, 'id'>

/**
 * The key is the name of the template. Each reader either returns the fields for the record or
 * refuses the form with a message.
 */
export const contentsOf: Record<string, (data: Fields) => Contents> = {
  common: ({ explain }) => ({ explain: explain || refuse('请填写申请事由') }),

  sign({ startTime: start, endTime: end }) {
    const startTime = { ...start, time: timeOn(start.time) }
    const endTime = { ...end, time: timeOn(end.time) }
    // Both end days count in full, less half a day for a start in the afternoon and for an end in
    // the morning. Monday afternoon to Wednesday morning is 2 + 1 - 1 = 2 days.
    const halvesLeftOut = Number(start.type === 'PM') + Number(end.type === 'AM')
    return { startTime, endTime, timeDuration: (endTime.time - startTime.time) / 86400 + 1 - halvesLeftOut / 2 }
  },

  cash(data) {
    const lines: Fields[] = data.items
    // Amounts become fen here. An amount of zero is refused like a missing one.
    const items = lines.map(({ type, project, remark, price, images }, place) => ({
      id: idOf('cashItems', place + 1),
      type: type ?? refuse('请选择费用类型'),
      str: type.str,
      project,
      remark,
      price: toFen(price) || refuse('请填写金额'),
      images,
    }))
    return { items, totalPrice: sum(items.map(({ price }) => price)) }
  },

  v5Ticket({ ticket, proofs }) {
    if (!ticket.name || !ticket.type) refuse('请填写开票类型和企业名称')
    const money = toFen(ticket.money) || refuse('请填写开票金额')
    // Nothing is paid yet, so the whole amount is still open. Proofs arrive as JSON text.
    return { ticket: { ...ticket, money, happenedMoney: 0, notHappenedMoney: money }, proofs: JSON.parse(proofs) }
  },
}
