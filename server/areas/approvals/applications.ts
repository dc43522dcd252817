/*
 * Fills a company's approvals with example applications. They take the same way as those of users,
 * through file, agree, refuse, cancel and send, so they obey the same checks and get the same flow
 * as real ones. Only their times are given, counted back from today. Their order matters, as
 * messages point to some of them by place.
 */
import { TicketKinds } from '../../../src/utils/enums/accountant/ticketFields'
import { dayOf, timeOf } from '../../clock'
import type { Company } from '../../company'
import { idOf } from '../../ids'
import type { Staff } from '../../people'
import { refer } from '../../reference'
import type { Fields } from '../../request'
import { shared } from '../../shared'
import { approvalTypesOf, participant } from './approvalTypes'
import { Applications } from './lifecycle'

/**
 * Whole days from a morning to an afternoon; a negative daysAgo lies ahead. absence(-1, 2) starts
 * tomorrow and ends the day after, absence(6, 2) lasted from six to five days ago.
 */
const absence = (daysAgo: number, days: number) => ({
  startTime: { time: dayOf(timeOf('12:00', daysAgo)), type: 'AM' },
  endTime: { time: dayOf(timeOf('12:00', daysAgo - days + 1)), type: 'PM' },
})

/** Applications of each kind and in each state. Push messages point to the first, the fourth and the fifth. */
function fileExamples(company: Company, applications: Applications): void {
  const [wang, li, chen, zhao, sun] = company.staff.rows as [Staff, Staff, Staff, Staff, Staff]
  const plot = company.plots.rows[0]!

  // Looks the type up by its name, which must match one in approvalTypes. The manager is wang
  // unless data names another, and counts only where the type has no rule in force.
  function file(applicant: Staff, name: string, daysAgo: number, data: Fields) {
    const type = approvalTypesOf(company).rows.find((one) => one.name === name)
    return applications.file(applicant, { type, manager: wang.id, ...data }, timeOf('17:20', daysAgo))
  }
  // Files and has wang agree half an hour later. This needs an application that one decision of
  // wang completes, so an expense claim must stay below the 1000 yuan from which a second level
  // decides.
  function passed(...filing: Parameters<typeof file>) {
    const application = file(...filing)
    applications.agree(wang, { id: application.id, remark: '同意' }, application.inTime! + 1800)
    return application
  }
  // Prices are in yuan, as the form sends them; filing turns them into fen. The cost type is the
  // first of those that approvalTypes lists for claims.
  const travel = (price: number, remark: string) => ({
    type: { id: idOf('costs', 1), str: '差旅费' },
    project: { ...refer(plot), customer: plot.wygroup.str, type: 'videru' },
    price,
    remark,
  })

  file(li, '请假', 1, { ...absence(-1, 2), remark: '陪家人去医院' })
  file(zhao, '费用报销', 2, { items: [travel(123.45, '打车往返')], remark: '文溪商务大厦夜间抢修的打车费与餐费' })
  file(chen, '用车', 3, { explain: '运送曳引轮到江畔名苑' })

  const holiday = passed(li, '年假', 12, { ...absence(6, 2), remark: '回老家' })
  applications.send(holiday.id, [chen.id, wang.id], timeOf('09:00', 11))

  const ride = file(li, '用车', 14, { explain: '周末去仓库取配件' })
  applications.refuse(wang, { id: ride.id, remark: '周末车辆保养，请改到周一' }, timeOf('18:00', 14))

  const paid = passed(li, '费用报销', 20, {
    items: [travel(260, '年检陪检'), travel(48, '停车费')],
    remark: '年检费用',
  })
  const line = paid.items![0]!
  // The line stands at 260 yuan, and its history keeps the 300 yuan from before. The copy is made
  // before the assignment, so it contains neither the status nor a history of its own.
  Object.assign(line, { status: 'change', changeHistory: [{ ...line, price: 30000, inTime: timeOf('17:40', 20) }] })
  paid.finance = { staff: participant(sun), payTime: timeOf('10:00', 18), remark: '已转入工资卡' }
  passed(li, '费用报销', 8, { items: [travel(86.5, '困人救援打车')], remark: '夜间救援' })

  passed(li, '开票申请', 5, {
    ticket: { money: 12800, type: TicketKinds.special, name: plot.wygroup.str, taxNumber: '91330106MA27X0001A' },
    proofs: '{}',
    remark: '本季度维保费',
  })
  // Wang's own trip goes to sun, and is withdrawn while it still waits.
  const trip = file(wang, '出差', 9, { ...absence(7, 2), manager: sun.id, remark: '参加厂家培训' })
  applications.cancel(wang, trip.id, timeOf('08:40', 8))
  file(wang, '用章', 1, { explain: '续签维保合同', manager: sun.id })
  passed(zhao, '开票申请', 40, {
    ticket: { money: 3600, type: TicketKinds.ordinary, name: plot.wygroup.str, taxNumber: '91330106MA27X0001A' },
    proofs: '{}',
    remark: '更换门机的配件款',
  })
  passed(wang, '费用报销', 6, { items: [travel(420, '高铁往返')], remark: '参加行业年会' })
}

export const applicationsOf = shared((company) => {
  const applications = new Applications(company)
  fileExamples(company, applications)
  return applications
})
