import type { ElevatorFileEntry, ElevatorYearSurveyRecord } from '../../src/api/basic/elevator'
import { ElevatorYearSurveyStatus } from '../../src/utils/enums/basic/elevator'
import type { Elevator } from '../buildings'
import { now, timeOf, timeOn, timeText } from '../clock'
import { Collection } from '../collection'
import type { Company } from '../company'
import machineRoom from '../files/machineRoom.svg?raw'
import { type Operations, refuse } from '../operation'
import type { Reference } from '../reference'
import type { Fields } from '../request'
import { store } from '../uploads'

interface Order {
  id: string
  type: string
  /** "1" when it has ended */
  progress: string
  clientgroup: { staff: { id: string; name: string }[] }
  [more: string]: unknown
}

const picture = store(new File([machineRoom], '机房.svg', { type: 'image/svg+xml' }))

/** A maintenance every half month, and now and then a repair. */
function ordersOf({ id, plot, info, clientgroup }: Elevator): Collection<Order> {
  const orders = new Collection<Order>('orders')
  const number = Number.parseInt(id.slice(-6), 16)
  const staff = clientgroup.staff.map((one) => ({ id: one.id, name: one.str }))
  const record = (type: string, letters: string, index: number, daysAgo: number, hours: number) => {
    const startTime = timeOf('09:05', daysAgo)
    const isRunning = index === 0 && number % 4 === 1
    const diffTime = isRunning ? 0 : Math.round(hours * 3600) + index * 61
    orders.add({
      type,
      orderid: letters + timeText(startTime).slice(0, 10).replaceAll('-', '') + String(number).padStart(4, '0'),
      elevator: { plot: { id: plot.id, str: plot.str }, info: { position: info.position } },
      clientgroup: { staff },
      startTime,
      endTime: isRunning ? 0 : startTime + diffTime,
      progress: isRunning ? '0' : '1',
      diffTime,
      wbExceed: index % 9 === 4 ? 1 : 0,
      wysign: index % 5 === 1 ? 0 : 1,
      isParts: type === 'repair' && index % 2 === 0 ? 1 : 0,
      logs: Object.fromEntries(staff.slice(0, 1).map((one) => [one.id, { startTime }])),
    })
  }
  for (let index = 0; index < 40; index += 1) record('maintain', 'BY', index, index * 15, 0.8)
  for (let index = 0; index < 6; index += 1) record('repair', 'WX', index, index * 83, 2.4)
  return orders
}

/** An inspection or a self-test each year. */
type Survey = Omit<ElevatorYearSurveyRecord, 'remark'> & { remark: { text: string } | null }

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
  const file = (...path: string[]) => ({ name: path[path.length - 1]!, topItem: path.map((name) => ({ name })) })
  return [
    { ...file('出厂资料'), isFolder: true },
    file('出厂资料', `${info.brand?.str ?? ''}产品合格证.pdf`),
    file('出厂资料', '电气原理图', '控制柜接线图.png'),
    file('使用登记证.jpg'),
  ]
}

/** What is known of each elevator's past: its orders, inspections and files. */
export default function elevatorHistory({ elevators }: Company): Operations {
  const orders = new Map<string, Collection<Order>>()
  const surveys = new Map<string, Survey[]>()

  function remembered<Past>(memory: Map<string, Past>, id: string, make: (elevator: Elevator) => Past): Past {
    const past = memory.get(id) ?? make(elevators.find(id))
    memory.set(id, past)
    return past
  }

  function addSurvey({ id, type, status, remark, testDate, nextTestdate }: Fields, files: File[]): void {
    const surveysOfIt = remembered(surveys, id, surveysOf)
    const isQualified = String(status) === '1'
    if (isQualified && !testDate) refuse('请选择日期')
    surveysOfIt.unshift({
      inTime: testDate || timeText(now()),
      type,
      status: isQualified ? ElevatorYearSurveyStatus.qualified : ElevatorYearSurveyStatus.not_qualified,
      remark: remark ? { text: remark } : null,
      image: files.map(store),
    })
    if (!isQualified) return
    const [last, next] = [timeOn(testDate), timeOn(nextTestdate)]
    const elevator = elevators.find(id)
    elevator.check = {
      ...elevator.check,
      ...(type === 'test' ? { testDate: last, nextTestdate: next } : { selfTestDate: last, nextSelfTestDate: next }),
    }
  }

  const path = '/weixin/videru.basic.elevator/'
  return {
    [`${path}getOrderList`]: ({ data: { id, type, _staff, isOrderStatus, isExceed, wysign, _page, _limit } }) => {
      const wanted = { type, 'clientgroup.staff': _staff, progress: isOrderStatus, wbExceed: isExceed, wysign }
      const { list } = remembered(orders, id, ordersOf).list({ ...wanted, _page, _limit })
      return { list }
    },
    [`${path}getYearSurveyList`]: ({ data }) => ({ list: remembered(surveys, data.id, surveysOf) }),
    [`${path}addYearSurvey`]: ({ data, files }) => addSurvey(data, files),
    [`${path}imageFind`]: ({ data }) => filesOf(elevators.find(data.id)),
  }
}
