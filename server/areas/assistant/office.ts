/*
 * Defines the assistant's questions about attendance, leave, approvals and expense claims. All
 * application topics read the same collection, narrowed by who filed an application, who must act
 * on it, or its status. Some questions concern the person asking, and others a fixed member of
 * staff whose name is part of the question.
 */
import type { OfficeApplicationRecord } from '../../../src/api/office/applicationRecords'
import { OfficeApplicationStatus as states } from '../../../src/utils/enums/office/application'
import { attendanceOf, tally } from '../../attendance'
import { timeOf } from '../../clock'
import type { Company } from '../../company'
import { sumOf } from '../../ledger/books'
import type { Staff } from '../../people'
import { applicationsOf } from '../approvals/applications'
import { isOf, waitsFor } from '../approvals/lifecycle'
import { cardOf, isIn, lastDays, ranked, type Topics, thisMonth, topic } from './topic'

type Application = OfficeApplicationRecord

/**
 * Takes a status first and returns a test for applications, so it can be handed straight to
 * filter. An application without a status passes no such test.
 */
const has =
  ({ id }: { id: string }) =>
  ({ status }: Application) =>
    status?.id === id
/**
 * Approval and payment are separate: an agreed claim counts as paid only once it has a payTime.
 */
const isPaid = ({ finance }: Application) => Boolean(finance?.payTime)

export function officeTopics(company: Company): Topics {
  // Newest first. An application without an inTime counts as 0 and goes to the end. The filter
  // makes a new array, so sorting does not disturb the collection.
  const filedBy = (staff: Staff) =>
    applicationsOf(company)
      .rows.filter((one) => isOf(one, staff))
      .sort((a, b) => (b.inTime ?? 0) - (a.inTime ?? 0))
  // An application counts as a claim when it has at least one item.
  const claimsOf = (staff: Staff) => filedBy(staff).filter(({ items }) => items?.length)
  const leavesOf = (staff: Staff) =>
    filedBy(staff)
      .filter(has(states.agree))
      .filter(({ startTime }) => isIn(startTime?.time, thisMonth()))
  // A leave belongs in full to the month in which it starts. Three days that begin on 30 June add
  // 3 to June and nothing to July.
  const leaveDays = (staff: Staff) => sumOf(leavesOf(staff), ({ timeDuration }) => timeDuration)
  const signsOf = (staff: Staff) => tally(attendanceOf(company).daysOf(staff, ...thisMonth()))
  // Takes the second and third of the staff by position. Their names are read while the topics are
  // built, so at least three people must exist by then.
  const [, li, chen] = company.staff.rows as [Staff, Staff, Staff]

  // The field names the figure in each row and is also used to read it back. As the rows are
  // ranked, the first holds the highest figure, and an empty list gives undefined.
  const ranking = (word: string, field: string, highest: string, figureOf: (staff: Staff) => number) =>
    topic({
      question: `本月谁${word}最多`,
      wholeQuestion: `本月全员${word}排名`,
      rows: ({ isWhole }) => ranked(company.staff.rows, field, figureOf, isWhole),
      answer: (list) => ({ scope: { time: '本月' }, time: thisMonth(), list, [highest]: list[0]?.[field] }),
    })

  return {
    office_sign_overview: topic({
      question: `${li.name}本月的出勤情况`,
      answer() {
        const number = signsOf(li)
        // The leave total and the list below both come from leavesOf, so the days always match the
        // applications shown.
        const total = { sum: { actual: number.normal }, number, application: { total: leaveDays(li) } }
        return {
          scope: { time: '本月', staff: li.name },
          time: thisMonth(),
          staff: cardOf(li),
          total,
          list: leavesOf(li),
        }
      },
    }),
    office_sign_late: ranking('迟到', 'lateTotal', 'maxLateTotal', (staff) => signsOf(staff).late),
    office_sign_leave: ranking('请假', 'leaveTotal', 'maxLeaveTotal', leaveDays),
    office_sign_day: topic({
      question: `${chen.name}今天打卡了吗`,
      // The range starts at today's midnight, so the first day returned is today's.
      answer: () => ({ scope: { staff: chen.name }, info: attendanceOf(company).daysOf(chen, timeOf('00:00'))[0] }),
    }),
    office_application_pending: topic({
      question: '等我审批的申请',
      // Depends on who asks: only applications that wait for this person are listed.
      rows: (_, staff) => applicationsOf(company).rows.filter((one) => waitsFor(one, staff)),
      answer: (rows) => ({ applicationsCount: rows.length }),
    }),
    office_application_overview: topic({
      question: `${li.name}提交了哪些申请`,
      rows: () => filedBy(li),
      answer: (rows) => ({ scope: { staff: li.name }, applicationsCount: rows.length }),
    }),
    office_application_cash_my_receipts: topic({
      question: '我的报销进度',
      rows: (_, staff) => claimsOf(staff).filter(({ inTime }) => isIn(inTime, lastDays(30))),
      answer(rows) {
        // Agreed claims are split by payment: with 5 agreed and 2 paid, unfinishPay is 3. A claim
        // in some other status counts only in all.
        const agreed = rows.filter(has(states.agree))
        const finishPay = agreed.filter(isPaid).length
        const applicationsCount = {
          all: rows.length,
          waiting: rows.filter(has(states.pending)).length,
          agree: agreed.length,
          unfinishPay: agreed.length - finishPay,
          finishPay,
          refuse: rows.filter(has(states.refuse)).length,
        }
        return { applicationsCount }
      },
    }),
    office_application_cash_not_paid: topic({
      question: '我还有哪些报销没打款',
      // Has no limit of 30 days, unlike the progress question above, so an old unpaid claim still
      // appears.
      rows: (_, staff) => claimsOf(staff).filter((one) => has(states.agree)(one) && !isPaid(one)),
      answer: (rows) => ({ total: { count: rows.length, money: sumOf(rows, ({ totalPrice }) => totalPrice) } }),
    }),
  }
}
