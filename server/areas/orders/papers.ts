/*
 * Handles the remark and the signature on an order, and lists the people on both sides who are
 * involved in confirming it. It serves maintain and repair orders, not inspect. Remarks go through
 * writeRemark, while the signature is set directly on the order.
 */
import type { Company } from '../../company'
import { idOf } from '../../ids'
import { type Operations, Reply, refuse } from '../../operation'
import { ordersOf } from '../../orders'
import { writeRemark } from '../../orders/order'
import { forTypes } from './paths'

/** Remarks, signatures and the confirmation of the property unit. */
export default function papers(company: Company): Operations {
  const orders = ordersOf(company)
  company.managersOnly.push(/^\/weixin\/videru\.\w+\/cheat$/)

  return forTypes(['maintain', 'repair'], (typeId) => ({
    remark({ data, staff }) {
      const order = orders.findOfType(typeId, data.id)
      // Having a log on the order is what counts as taking part in it.
      if (!order.logs[staff.id]) refuse('您没有参与此工单')
      writeRemark(order, staff, data.remark)
      return new Reply({ data: order.remark, remark: order.repairOverviewConfig?.remark })
    },
    wysign({ data }) {
      orders.findOfType(typeId, data.id).wysign = data.sign
    },
    getSignInfo({ data, staff }) {
      const { elevator, wysign } = orders.findOfType(typeId, data.id)
      // An entry in wystaff without an id gets one from its place, counted from 1, while an id of
      // its own wins because it is spread later. Reordering the list would therefore change the
      // derived ids.
      const { wbstaff, wystaff } = company.plots.find(elevator.plot?.id)
      return {
        wbstaff: wbstaff.filter(({ id }) => id !== staff.id).map(({ id, name, mobile }) => ({ id, name, mobile })),
        wystaff: wystaff.map((one, place) => ({ id: idOf('safetyStaff', place + 1), ...one })),
        isSend: Boolean(wysign),
      }
    },
    sendMessage: ({ data }) =>
      data.staffs?.length ? new Reply({ msg: '已通知安全管理员' }) : refuse('请选择安全管理员'),
  }))
}
