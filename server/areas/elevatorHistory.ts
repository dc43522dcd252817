/*
 * Answers for an elevator's past: its orders, its yearly surveys and its files. Orders come from
 * the shared order store, and files are made up from the elevator's brand on each request. Surveys
 * are derived from the last test date when first asked for and then held in a map, where new ones
 * are added. A passed survey also updates the elevator's check dates, which links this history
 * back to the elevator itself.
 */
import type { ElevatorFileEntry, ElevatorYearSurveyRecord } from '../../src/api/basic/elevator'
import { ElevatorYearSurveyStatus } from '../../src/utils/enums/basic/elevator'
import type { Elevator } from '../buildings'
import { now, timeOn, timeText } from '../clock'
import type { Company } from '../company'
import machineRoom from '../files/machineRoom.svg?raw'
import { pageOf } from '../list'
import { type Operations, refuse } from '../operation'
import { ordersOf } from '../orders'
import { inList } from '../orders/order'
import type { Reference } from '../reference'
import type { Fields } from '../request'
import { store } from '../uploads'

/**
 * Stored once on loading, so the sample surveys all point to the same picture instead of storing
 * copies.
 */
const picture = store(new File([machineRoom], '机房.svg', { type: 'image/svg+xml' }))

/** An inspection or a self-test each year. */
type Survey = Omit<ElevatorYearSurveyRecord, 'remark'> & { remark: { text: string } | null }

/**
 * Dates the sample surveys backwards from the last test, newest first. An elevator that was never
 * tested has no surveys. With a last test on 20 June, the failed test nine days earlier falls on
 * 11 June.
 */
function surveysOf({ check }: Elevator): Survey[] {
  const { qualified, not_qualified } = ElevatorYearSurveyStatus
  const last = check?.testDate ?? 0
  if (!last) return []
  const survey = (daysAgo: number, type: 'test' | 'selfTest', status: Reference, text = '', pictures = 0) => ({
    inTime: timeText(last - daysAgo * 86400),
    type,
    status,
    remark: text ? { text } : null,
    image: Array.from({ length: pictures }, () => ({ id: picture.id, url: picture.url })),
  })
  return [
    survey(0, 'test', qualified, '各项试验合格，机房照明已更换。', 4),
    survey(9, 'test', not_qualified, '限速器校验标牌缺失；底坑有积水，需清理后复检。', 1),
    survey(370, 'selfTest', qualified),
    survey(735, 'selfTest', qualified, '制动器间隙已调整。'),
  ]
}

function filesOf({ info }: Elevator): ElevatorFileEntry[] {
  // The last part of the path is the file's own name, and topItem holds the whole path including
  // it: for the wiring diagram that is three entries, the third being the file.
  const file = (...path: string[]) => ({ name: path[path.length - 1]!, topItem: path.map((name) => ({ name })) })
  return [
    { ...file('出厂资料'), isFolder: true },
    file('出厂资料', `${info.brand?.str ?? ''}产品合格证.pdf`),
    file('出厂资料', '电气原理图', '控制柜接线图.png'),
    file('使用登记证.jpg'),
  ]
}

/** What is known of each elevator's past: its orders, inspections and files. */
export default function elevatorHistory(company: Company): Operations {
  const { elevators } = company
  const orders = ordersOf(company)
  const surveys = new Map<string, Survey[]>()

  // The first call fixes the list for an elevator; later changes to its test date don't derive it
  // again. The same array is returned each time, which addSurvey depends on when it inserts into
  // it.
  function surveysAt(id: string): Survey[] {
    const past = surveys.get(id) ?? surveysOf(elevators.find(id))
    surveys.set(id, past)
    return past
  }

  function addSurvey({ id, type, status, remark, testDate, nextTestdate }: Fields, files: File[]): void {
    // Must run before the check dates change below. On a first call the history is derived from
    // testDate, and with the new date already in place the older surveys would be dated from it.
    const surveysOfIt = surveysAt(id)
    const isQualified = String(status) === '1'
    // A pass needs a date because it becomes the elevator's last test or self-test. A failed
    // survey may come without one and then takes the present time.
    if (isQualified && !testDate) refuse('请选择日期')
    surveysOfIt.unshift({
      inTime: testDate || timeText(now()),
      type,
      status: isQualified ? ElevatorYearSurveyStatus.qualified : ElevatorYearSurveyStatus.not_qualified,
      remark: remark ? { text: remark } : null,
      image: files.map(store),
    })
    // A failure is recorded in the list but leaves the elevator's dates as they were.
    if (!isQualified) return
    const [last, next] = [timeOn(testDate), timeOn(nextTestdate)]
    const elevator = elevators.find(id)
    // Tests and self-tests keep separate pairs of dates, so passing one doesn't move the other.
    // The spread also copes with an elevator that has no check yet.
    elevator.check = {
      ...elevator.check,
      ...(type === 'test' ? { testDate: last, nextTestdate: next } : { selfTestDate: last, nextSelfTestDate: next }),
    }
  }

  const path = '/weixin/videru.basic.elevator/'
  return {
    [`${path}getOrderList`]: ({ data: { id, type, _staff, isOrderStatus, isExceed, wysign, _page, _limit } }) => {
      const wanted = { 'clientgroup.staff': _staff, progress: isOrderStatus, wbExceed: isExceed, wysign }
      // Orders without a start time are left out, so the sort by startTime below has a value for
      // each row.
      const own = orders.ofType(type).filter(({ elevator, startTime }) => elevator.id === id && startTime)
      return { list: pageOf(own.map(inList), { ...wanted, _page, _limit, _sort: 'startTime desc' }).list }
    },
    [`${path}getYearSurveyList`]: ({ data }) => ({ list: surveysAt(data.id) }),
    [`${path}addYearSurvey`]: ({ data, files }) => addSurvey(data, files),
    [`${path}imageFind`]: ({ data }) => filesOf(elevators.find(data.id)),
  }
}
