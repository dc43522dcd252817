/*
 * Saves what is ticked, written and photographed during an inspection, and takes the rectification
 * of its defects from submission to decision. Orders are fetched through find and changed in
 * place. Saves of items and remarks pass through numbered, which drops those that arrive late,
 * until loading the order starts the count afresh. A rectification enters changeHistory as
 * pending, and deciding on it sets the status of the record, of its entries and of the items in
 * the order.
 */
import type { InspectEntry } from '../../../src/api/order/records'
import { getEnumById } from '../../../src/utils/enums/EnumMaker'
import { OrderInspectChangeHistoryStatus as ChangeStatus } from '../../../src/utils/enums/order/inspectChange'
import { now } from '../../clock'
import type { Company } from '../../company'
import { idOf } from '../../ids'
import { addTo, type Call, type Operation, type Operations, refuse, variants } from '../../operation'
import { ordersOf } from '../../orders'
import { isAt, type Order, plain, tickDefects, writeRemark } from '../../orders/order'
import { type Reference, refer } from '../../reference'
import { store } from '../../uploads'

const path = '/weixin/videru.inspect/'

/** What an inspection saves while it goes on, and the rectification of its defects. */
export default function inspections(company: Company): Operations {
  const orders = ordersOf(company)
  const find = (id: unknown) => orders.inFull(orders.findOfType('inspect', id))
  const storePhotos: Operation = ({ files }) => files.map((file) => store(file).url)
  // Counts across all inspections, so that each record gets an id of its own even when the records
  // belong to different orders.
  let rectifications = 0

  /** The number of the latest save of each kind, since its sender last loaded the order */
  const sequences = new Map<string, Record<string, number>>()

  // Wraps a save so that a late one cannot overwrite a newer one. If number 3 has been saved and
  // number 2 arrives after it, number 2 is dropped without an error. Each kind counts for itself,
  // so a remark does not hold up the items.
  function numbered(save: (order: Order, call: Call) => void): Operation {
    return (call) => {
      const { id, __type, __sequence } = call.data
      // Where nothing has been saved yet the latest number counts as 0, so the sender has to begin
      // at 1 or higher.
      const latest = sequences.get(id + call.staff.id) ?? {}
      if (__sequence <= (latest[__type] ?? 0)) return
      // Kept by order and sender together. Loading the order deletes this entry, after which the
      // sender may count from 1 again.
      sequences.set(id + call.staff.id, { ...latest, [__type]: __sequence })
      const order = find(id)
      // The logs are keyed by staff id, so whoever has no entry there took no part in the order.
      if (!order.logs[call.staff.id]) refuse('您没有参与此工单')
      save(order, call)
    }
  }

  // Marks the item in the order and returns the status too, so that the history record can be
  // given the same one.
  function setStatus(order: Order, itemId: string, status: Reference): Reference {
    const defect = order.inspectitems?.item?.find(({ id }) => id === itemId) ?? refuse('没有这个巡查项')
    defect.change = { status: plain(status) }
    return plain(status)
  }

  return {
    ...addTo({ [`${path}getInfo`]: ({ data, staff }) => void sequences.delete(data.id + staff.id) }),
    ...variants(`${path}save`, {
      inspectitems: numbered((order, { data, staff }) =>
        isAt(order, staff.id, 'start') ? tickDefects(order, staff, data.inspectitems) : refuse('巡查已结束'),
      ),
      remark: numbered((order, { data, staff }) => writeRemark(order, staff, data.remark)),
      uploadInspectitemImage: storePhotos,
      image({ data, files }) {
        const order = find(data.id)
        // The request names the photos to take away, not those to keep. Without such a list all
        // stay, and the new ones are put at the end.
        const kept = order.image?.xcList?.filter(({ id }) => !data.image?.includes(id)) ?? []
        order.image = { ...order.image, xcList: [...kept, ...files.map(store)] }
        return order.image
      },
    }),
    ...variants(`${path}submitChangeHistory`, { uploadImage: storePhotos }),

    [`${path}submitChangeHistory`]: ({ data, staff }) => {
      const order = find(data.id)
      const entries = Object.values<InspectEntry>(data.inspectitems)
      if (entries.length === 0) refuse('请至少填写一项整改内容')
      rectifications += 1
      // The entries are built before the record is added. Building them marks each item as
      // pending, and an item that the order does not have ends the call before the push.
      order.changeHistory?.push({
        id: idOf('rectifications', rectifications),
        time: now(),
        staff: refer(staff),
        status: plain(ChangeStatus.pending),
        inspectitems: Object.fromEntries(
          entries.map((entry) => [entry.id, { ...entry, status: setStatus(order, entry.id, ChangeStatus.pending) }]),
        ),
      })
      return { changeHistory: order.changeHistory, inspectitems: order.inspectitems }
    },

    [`${path}handleChangeHistory`]: ({ data, staff }) => {
      const order = find(data.orderId)
      // The handle is set below along with the decision, so a record that has one is no longer
      // found and cannot be decided twice. An unknown id gets the same refusal.
      const record =
        order.changeHistory?.find(({ id, handle }) => id === data.id && !handle) ?? refuse('整改记录已审核')
      const decisions = Object.entries<string>(data.inspectitems)
      for (const [itemId, statusId] of decisions) {
        // The decision goes to the item in the order first and then to the entry of the record, if
        // the record has one for this item.
        const status = setStatus(order, itemId, getEnumById(ChangeStatus, statusId) ?? refuse('请选择审核结果'))
        const entry = record.inspectitems?.[itemId]
        if (entry) entry.status = status
      }
      // A single item that is not agreed denies the whole record: two agreed out of three make it
      // denied, though each item keeps its own result.
      const isAgreed = decisions.every(([, statusId]) => statusId === ChangeStatus.agreed.id)
      record.status = plain(isAgreed ? ChangeStatus.agreed : ChangeStatus.denied)
      record.handle = { time: now(), staff: refer(staff) }
      return { changeHistory: order.changeHistory, inspectitems: order.inspectitems }
    },
  }
}
