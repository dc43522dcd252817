// Work orders as the server sends them. Times are unix seconds, money is fen, quantities are tenths.
import type { Reference } from '../createAPI'

export type OrderTypeId = 'maintain' | 'repair' | 'inspect'

/** Records under their ids */
export type ById<Value> = Record<string, Value | undefined>

export interface OrderStaff {
  id: string
  name?: string
  mobile?: string
}

/** A maintenance, a repair or an inspection of one elevator. Lists leave out what only the order screens show. */
export interface OrderRecord {
  id: string
  /** The number that people know it by */
  orderid?: string
  elevator?: OrderElevator
  /** What each member of staff did */
  logs?: ById<StaffLog>
  clientgroup?: { staff?: OrderStaff[] }
  inTime?: number
  startTime?: number
  /** 0 while work goes on */
  endTime?: number
  /** Seconds that it took */
  diffTime?: number
  /** Of a repair: where its report stands. Of an ended inspection: its grade. */
  status?: Reference
  /** 1 once the property unit has confirmed it */
  wysign?: number
  /** 1 when it was later than agreed */
  wbExceed?: number
  /** 1 when parts were replaced */
  isParts?: number
  /** 1 when somebody was too far from the elevator */
  gpsAbnormal?: number
  remark?: string
  image?: OrderImages
  /** Orders of the older system have none. */
  configImage?: { xc?: SitePhotoItem[] }
  configVideo?: VideoItem[]
  /** The plot's own rules, which win over the company's */
  plotImageUploadType?: Reference
  plotVideoUploadType?: Reference
  plotUnitPhoneBox?: string[]
  v6StorageInfo?: LinkedDocuments

  // Maintenances
  type?: Reference
  oldplandate?: number
  /** It was overdue. */
  exceed?: number | boolean
  /** Days between two maintenances */
  space?: number
  maintainitems?: { item?: MaintainItem[] }

  // Repairs
  report?: OrderReport
  /** Who took the report */
  receive?: OrderStaff & { time?: number; go?: number }
  /** Who dispatched the report, and to whom */
  manager?: { staff?: OrderStaff; time?: number; wbstaff?: OrderStaff[] }
  faultpoints?: ChosenFaultPoint[]
  faultReason?: Reference
  /** Who cancelled the report */
  cancel?: { name?: string; mobile?: string; time?: number; remark?: string }
  repairOverviewConfig?: {
    remark?: ProgressNote[]
    /** Of an ended repair: how overdue it was */
    status?: string
    /** The reminders sent, the latest last */
    push?: { log?: { staffList?: Reference[]; time?: number }[] }
  }

  // Inspections
  version?: number
  score?: number
  inspectitems?: InspectSheet
  /** The rectifications, oldest first */
  changeHistory?: ChangeRecord[]
  /** The maintenance and the repair that are being inspected */
  lastOrder?: InspectedOrder
  lastRepairorder?: InspectedOrder
}

export interface OrderElevator {
  id: string
  plot?: Reference
  wygroup?: Reference
  info?: { position?: string; type?: Reference }
  /** Its orders are signed on the phone. */
  eorder?: number | boolean
  contract?: { endDate?: number; arrange?: number }
  /** Missing or "hide" where the run counter isn't read */
  runCountConfig?: string
  /** As it was read for this order */
  runCount?: number
  /** As it was read last */
  realtimeRunCount?: number
}

export interface StaffLog {
  name?: string
  mobile?: string
  status?: Reference
  remark?: string
  /** Set once their own part has ended */
  endTime?: number
  log?: LogEntry[]
  /** The defects that this inspector has ticked */
  inspectitems?: ById<InspectEntry>
}

export interface LogEntry {
  status?: Reference
  time?: number
  gps?: {
    formatted_address?: string
    abnormal?: number
    /** Metres */
    toElevatorDistance?: number
    /** Of the position. The server knows the entry by it. */
    time?: number
    /** Photos that prove the position */
    proof?: string[]
  }
}

export interface OrderImage {
  id: string
  url?: string
}

export interface OrderImages {
  /** Photos of the paper sheet */
  gdList?: OrderImage[]
  /** Site photos of an inspection */
  xcList?: OrderImage[]
  /** The signed paperless sheets */
  signList?: OrderImage[]
  gdCount?: number
  xcCount?: number
}

export type PhotoSide = 'before' | 'after'

/** A part that is photographed before and after the work */
export interface SitePhotoItem extends Partial<Record<PhotoSide, OrderImage[]>> {
  id: string
  name?: string
}

export interface OrderVideo {
  id: string
  video?: string
  /** The cover */
  image?: string
  /** 01:15 */
  duration?: string
}

export interface VideoItem {
  id: string
  name?: string
  videos?: OrderVideo[]
}

export interface MaintainItem {
  id: string
  name?: string
  goal?: string
  part?: Reference
  /** It applies to this elevator. */
  isable?: number | boolean
  mark?: { id: string }
}

interface OrderReport {
  /** An id of `OrderRepairReportType` */
  type?: string
  name?: string
  mobile?: string
  time?: number
  remark?: string
  info?: { images?: OrderImage[]; voice?: string[] }
}

/** An entry of the company's catalogue: a part (level 1), a module (2) or a fault point (3). */
export interface FaultPoint {
  id: string
  /** The parent, "0" for a part */
  fid?: string
  level?: number
  name?: string
}

export interface ChosenFaultPoint extends Reference {
  name?: string
  /** Part, module and fault point */
  info?: FaultPoint[]
}

export interface FaultReason {
  id: string
  title?: string
}

export interface ProgressNote {
  remark?: string
  staff?: Reference
  time?: number
}

/** What is noted of a defect, or of its rectification */
export interface InspectEntry {
  id: string
  remark?: string
  images?: string[]
}

export interface InspectItem {
  id: string
  name?: string
  /** "A", "B" or "C" */
  level?: string
  /** The points that it costs */
  score?: number
  part?: Reference
  /** Who has ticked it */
  staffs?: (Reference & { info?: InspectEntry })[]
  isSelect?: number
  change?: { status?: Reference }
}

export interface InspectSheet {
  item?: InspectItem[]
  /** By level */
  deductScore?: Record<string, number | undefined>
  score?: number
  /** The lowest scores that are good, and fair */
  critical?: number
  middle?: number
}

interface ChangeRecord {
  id: string
  time?: number
  staff?: Reference
  status?: Reference
  inspectitems?: ById<InspectEntry & { status?: Reference }>
  /** The review */
  handle?: { time?: number; staff?: Reference }
}

export interface InspectedOrder {
  startTime?: number
  clientgroup?: { staff?: OrderStaff[] }
}

export interface LinkedDocument {
  id: string
  staff?: Reference
  inTime?: number
  status?: { id: string; str?: string }
  goodsCodeList?: unknown[]
  totalNumber?: number
  store?: Reference
  to?: Reference
  confirm?: unknown
  /** The repair compass has these two in the place of `inTime` and `confirm`, for what has moved stock. */
  date?: number
  isConfirm?: number | boolean
  project?: Reference
}

export type LinkedDocuments = Partial<
  Record<
    `${'offersheet' | 'applysheet' | 'procurementsheet' | 'instore' | 'outstore' | 'delivery'}List`,
    LinkedDocument[]
  >
>
