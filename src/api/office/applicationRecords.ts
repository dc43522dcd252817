// The records of office approvals. Times are unix seconds and amounts fen, unless said otherwise.
import type { TicketCompanyRecord } from '../accountant/ticketCompany'
import type { Reference } from '../createAPI'

export interface Picture {
  id: string
  url?: string
}

export interface Attachment extends Picture {
  name?: string
  extension?: string
}

/** Some lists name their people by `name`, others by `str`. */
export interface OfficeStaff {
  id: string
  name?: string
  str?: string
  mobile?: string
  headimgurl?: string
}

/** An approver, or somebody who got a copy. There is a time once they have acted. */
export interface Participant extends OfficeStaff {
  time?: number
  remark?: string
  images?: Picture[]
}

/** An entry of the company's tree: a group, or an approval type in one. */
export interface OfficeApplicationTypeNode {
  id: string
  /** "0" for a group */
  fid?: string | number
  name?: string
  /** Larger ones come first. */
  sort?: number
  color?: string
  /** The template type, which decides the form */
  type?: { id: string }
}

type DetailedType = Pick<OfficeApplicationTypeNode, 'id' | 'name' | 'sort'>

export interface DetailedTypes {
  custom?: DetailedType[]
  costType?: DetailedType[]
}

export type FlowSide = 'manager' | 'send'
export type FlowRuleName = 'simple' | 'condition'

export interface FlowStep {
  /** "level" is the superior of the applicant that `value[0]` names. Any other step lists its people. */
  type?: string
  value?: OfficeStaff[]
}

/** An empty text is an open end. */
export interface FlowRange {
  min?: number | string
  max?: number | string
}

export interface FlowRule {
  isEnable?: boolean | number
  item?: FlowStep[]
  staff?: Reference[]
  staffTeam?: Reference[]
  configType?: Reference[]
  money?: FlowRange
  day?: FlowRange
}

type ByRule<Value> = { simple?: Value; condition?: Value }

export interface OfficeApplicationFlowConfig {
  /** With "common" people are named by hand, otherwise by the rule of that name. */
  managerType?: FlowRuleName | 'common' | ''
  sendType?: FlowRuleName | 'common' | ''
  managerTypeLevel?: number
  sendTypeLevel?: number
  info?: { manager?: ByRule<FlowRule>; send?: ByRule<FlowRule> }
  /** Who holds the position, one list for each step of the type "level" */
  managerLevel?: ByRule<OfficeStaff[][]>
  sendLevel?: ByRule<OfficeStaff[][]>
  sendList?: OfficeStaff[]
}

export interface OfficePayeeRecord {
  id: string
  name?: string
  account?: string
  bank?: string
  address?: string
  tel?: string
  /** Who added it */
  staff?: Reference
  isPublic?: boolean
  isDefault?: boolean
}

/** A group of custom fields. */
export interface ExtraModule {
  /** `remark` is the JSON text that describes the fields. */
  module?: { id: string; remark?: string }
  /** The group's title, then the setting of the fields that have none of their own */
  customValues?: string[]
}

export interface OfficeApplicationTemplateInfo {
  id: string
  type?: { id: string }
  data?: ExtraModule[]
  defaultPayee?: OfficePayeeRecord
  config?: OfficeApplicationFlowConfig
  team?: { manager?: OfficeStaff }
}

export interface ExtraFieldValue {
  name?: string
  tag?: string
  inputType?: string
  type?: string
  valueRender?: unknown
  value?: unknown
}

export interface ExtraGroupValue {
  title?: string
  contents?: ExtraFieldValue[]
}

export interface ExtraFormValue {
  data?: ExtraGroupValue[]
  search?: Partial<Record<string, ExtraGroupValue>>
  templateId?: string
}

export type ProjectKind = 'videru' | 'selling' | 'v5Selling' | 'custom'

export interface ProjectRow {
  id: string
  name?: string
  wygroup?: Reference
  customer?: Reference
  client?: Reference
  remark?: string
}

export interface CashLine {
  type?: Reference
  project?: Reference & { customer?: string; type?: ProjectKind }
  remark?: string
  price?: number
  images?: Picture[]
}

export interface OfficeCashItem extends CashLine {
  id: string
  /** "change" when an approver has changed the line */
  status?: string
  changeHistory?: (CashLine & { inTime?: number })[]
  /** A summary, in lists only */
  str?: string
}

export interface HalfDay {
  time?: number
  type?: 'AM' | 'PM'
}

/** The invoice that is asked for. */
export interface RequestedTicket extends Omit<TicketCompanyRecord, 'id'> {
  money?: number
  contact?: string
  happenedMoney?: number
  notHappenedMoney?: number
}

/** The bill that an invoice is asked for. */
export interface ProofRecord {
  id: string
  orderid?: string
  type?: Reference
  proofMoney?: number
  project?: Reference
  client?: Reference
  proofType?: Reference
  contract?: { number?: string; type?: Reference }
}

export interface LinkedContract {
  id: string
  project?: Reference
  client?: Reference
  type?: Reference
  totalMoney?: number
}

export interface LinkedApplication {
  id: string
  client?: { staff?: OfficeStaff & { clientTeam?: Reference; joinDay?: number } }
  /** The group, the approval type with its template type, and the detailed type if one was chosen */
  types?: (Reference & { type?: { id: string } })[]
  status?: Reference
  inTime?: number
}

export interface ApplicationRemark {
  staff?: OfficeStaff
  content?: string
  /** Who was mentioned */
  staffs?: OfficeStaff[]
  images?: Picture[]
  time?: number
}

export interface OfficeApplicationRecord extends LinkedApplication {
  orderid?: string
  explain?: string
  remark?: string
  images?: Picture[]
  files?: Attachment[]
  startTime?: HalfDay
  endTime?: HalfDay
  /** Days, in steps of one half */
  timeDuration?: number
  totalPrice?: number
  items?: OfficeCashItem[]
  ticket?: RequestedTicket
  proofs?: ProofRecord
  extra?: ExtraFormValue
  config?: OfficeApplicationFlowConfig
  /** In the common flow: the approvers in order, the current one last */
  manager?: Participant[]
  /** In a configured flow: the levels reached, the current one last */
  managerHistory?: Participant[][]
  send?: Participant[]
  sendHistory?: Participant[]
  remarkList?: ApplicationRemark[]
  finance?: { staff?: OfficeStaff; payTime?: number; images?: Picture[]; remark?: string }
  relevancy?: { application?: LinkedApplication; contract?: LinkedContract }
  cancel?: { time?: number }
}
