import type { ListSearch } from '../common'
import { createAPI, type ListRequest, type PagingReply, type Reference, RequestMethods } from '../createAPI'
import type { OrderRecord, OrderTypeId } from '../order/records'

/** Times are unix seconds, positions GCJ-02 degrees. */
export interface ElevatorRecord {
  id: string
  plot?: Reference & { area?: Reference }
  wygroup?: Reference
  clientgroup?: {
    /** The maintenance company. */
    str?: string
    /** The staff in charge: references in lists, staff records in a single answer. */
    staff?: (Partial<Reference> & { id: string; name?: string })[]
  }
  status?: { run?: Reference }
  info?: ElevatorInfo
  /** Only a single answer holds this and what follows, `lastMaintain` to `gps` apart. */
  other?: ElevatorTechnicalData
  check?: {
    qualifyDate?: number
    testDate?: number
    nextTestdate?: number
    selfTestDate?: number
    nextSelfTestDate?: number
  }
  elevatorCheckPlanBox?: { data?: { year?: number | string; type?: string }[] }
  contract?: { space?: number | string; endDate?: number }
  /** The last one is in force. */
  elevatorSafeBox?: ElevatorInsurance[]
  /** In force where there is no list. */
  elevatorSafe?: ElevatorInsurance
  lastMaintain?: { time?: number }
  lastRepair?: { time?: number }
  nextMaintain?: number
  lastInspectTime?: number
  /** Its maintenance has stopped. */
  stopMaintain?: boolean | number
  gps?: {
    location?: { lat?: number; lng?: number }
    formatted_address?: string
    /** Set once a position has been recorded. */
    time?: number
  }
  /** "app" for an elevator that was added with the app. */
  _from?: string
  /** The current order of each type. One with an `endTime` has finished. */
  orderStatus?: Partial<Record<OrderTypeId, OrderRecord>>
}

export interface ElevatorInfo {
  position?: string
  type?: Reference
  useNumber?: string
  saveCode?: string
  regNumber?: string
  classA?: Reference
  brand?: Reference
  make?: string
  construct?: string
  reformUnit?: string
  repairUnit?: string
  regUnit?: string
  model?: string
  reformModel?: string
  factoryNumber?: string
  runCount?: number | string
  makeDate?: number
  checkDate?: number
  speedLimiter?: number
  load?: number | string
  layers?: number | string
}

export interface ElevatorTechnicalData {
  driveMode?: Reference
  load?: string
  speed?: string
  layers?: string
  controlMode?: Reference
  bufferType?: Reference
  safeType?: Reference
  cylinderNumber?: string
  jackingType?: string
  cyclinderType?: string
  angle?: string
  nameSpeed?: string
  height?: string
  width?: string
  transit?: string
  length?: string
}

export interface ElevatorInsurance {
  code?: string
  startTime?: number
  endTime?: number
  remark?: string
}

export interface ElevatorYearSurveyRecord {
  /** Begins with the day as "YYYY-MM-DD". */
  inTime?: string
  type?: 'test' | 'selfTest'
  status?: Reference
  remark?: { text?: string }
  image?: { id: string; url?: string }[]
}

export interface ElevatorFileEntry {
  name?: string
  isFolder?: boolean
  /** The way to it, itself included */
  topItem?: { name?: string }[]
}

interface NewYearSurvey {
  id?: string
  type: string
  /** 1 if it was passed. Only then there are dates. */
  status: number
  remark: string
  testDate?: string
  nextTestdate?: string
}

interface NewElevator {
  plot: Partial<Reference> & { area?: Reference }
  wygroup: Partial<Reference>
  elevatorPosition: string
  clientTeam: Partial<Reference>
  wbStaff: readonly object[]
}

/** One path adds the elevator and answers the form's options. */
type AddStep<Type> = { __type: Type; _from: 'app' }
type Id = Pick<ElevatorRecord, 'id'>

const { silentSuccess } = createAPI.autoConfig
const path = '/weixin/videru.basic.elevator/'

/** How the lists of elevators, and of what belongs to one, name the elevator's fields */
type ElevatorFilterName = 'wygroup' | 'plot' | 'info.type.id' | 'info.position'
export type OfElevatorFilterName = `elevator.${ElevatorFilterName}`

type ListFilterName =
  | ElevatorFilterName
  | 'clientTeam'
  | 'clientgroup.staff'
  | 'status.run.id'
  | 'stopMaintain'
  | 'info.saveCode'
  | 'info.regNumber'

export const getList = createAPI<
  ListRequest<{ searchWord: string; plot: Id }, ListFilterName>,
  PagingReply<ElevatorRecord>
>(`${path}getList`, silentSuccess)
export const find = createAPI<Id, ElevatorRecord>(`${path}find`, silentSuccess)
export const getYearSurveyList = createAPI<Id, { list?: ElevatorYearSurveyRecord[] }>(
  `${path}getYearSurveyList`,
  silentSuccess,
)
export const getOrderList = createAPI<
  ListRequest<Id & { type: string }, '_staff' | 'isOrderStatus' | 'isExceed' | 'wysign'>,
  Partial<PagingReply<OrderRecord>>
>(`${path}getOrderList`, silentSuccess)
export const del = createAPI<Id, unknown>(`${path}del`, true)
export const addYearSurvey = createAPI<NewYearSurvey, unknown>(`${path}addYearSurvey`, RequestMethods.upload, true)
export const imageFind = createAPI<Id, ElevatorFileEntry[]>(`${path}imageFind`, silentSuccess)
export const geolocation = createAPI<Id & { gps: { lng: number; lat: number } }, unknown>(`${path}geolocation`, true)
export const add = createAPI<AddStep<'add'> & NewElevator, unknown>(`${path}add`, true)
/** The choices of the quick-add form: its plots, or the staff of a department. */
export const addInit = createAPI<AddStep<string> & ListSearch & { teamId?: string }, PagingReply<object> | object[]>(
  `${path}add`,
  silentSuccess,
)
export const edit = createAPI<
  { __type: 'add'; _from: 'app'; elevatorId: string; plotId: string; elevatorPosition: string },
  unknown
>(`${path}edit`, true)
