import type { TitledRow } from '../common'
import { createAPI, type Reference } from '../createAPI'
import { commonCalls, type FinanceRecord, lookup, prefixOf, type TypeChange, type TypeReference } from './finance'

const { silentSuccess } = createAPI.autoConfig

/** Somebody of one of the two parties */
export interface PartyContact {
  id: string
  name?: string
  str?: string
  /** The job */
  place?: string
  mobile?: string
}

/** Without the extension in its `name` */
export interface ContractFile {
  name?: string
  extension?: string
  url?: string
}

/** An instalment of a contract, as the server answers it */
export interface PlanBillRecord {
  id: string
  status?: Reference
  type?: TypeReference
  /** Prepaid */
  isBefore?: boolean | number
  billMoney?: number
  payOrReceiveTime?: number
  chargeMan?: Reference[]
  /** These five tell how the plan was generated. `holdTime` is in months. */
  isBillAuto?: boolean
  startTime?: number
  endTime?: number
  holdTime?: number | string
  pay?: { space?: Reference }
}

type Days<Names extends string> = Partial<Record<Names, string>>
type PlanDays = 'payOrReceiveTime' | 'startTime' | 'endTime'

/** An instalment as it is sent: in yuan, with days as "YYYY-MM-DD" */
export type ContractBillLine = Partial<Omit<PlanBillRecord, PlanDays | 'status'>> & Days<PlanDays>

export interface ContractElevator {
  number?: string
  brand?: string
  model?: string
  type?: string
  /** Floors and stops, or the span */
  layers?: string
  load?: string | number
  speed?: string | number
  singlePrice?: string | number
  freightPrice?: string | number
  installPrice?: string | number
  other_1?: string | number
  other_2?: string | number
  other_3?: string | number
}

/** The terms that depend on the type of a contract */
export interface ContractTerms {
  elevatorCount?: number | string
  repairPhone?: string
  /** Parts up to this price are included. */
  arrange?: number
  maintainType?: Reference
  /** Staff on the site */
  support?: { status?: boolean; staff?: Reference[] }
  maintainSpace?: number | string
  pay?: {
    space?: Reference
    type?: Reference
    isReceipt?: boolean
    containsYearSurvey?: boolean
    containsSpeedLimiter?: boolean
  }
  isReceipt?: boolean
  costList?: ({ name?: string; value?: number } | undefined)[]
}

/** How many elevators are of one type or brand */
export interface ElevatorTally {
  str?: string
  num?: number
}

export interface ContractRecord extends FinanceRecord {
  number?: string
  name?: string
  /** The counterparty of a payable contract */
  customer?: Reference
  partyA?: PartyContact[]
  partyB?: PartyContact[]
  signTime?: number
  startTime?: number
  endTime?: number
  /** Days */
  cycle?: number | string
  /** Start and end are copied to the elevators. */
  isSyncToElevator?: boolean
  wbgroup?: { staff?: Reference }
  inTime?: number
  totalMoney?: number
  /** The sum of the plan */
  billMoney?: number
  billList?: (PlanBillRecord | undefined)[]
  otherMsg?: ContractTerms
  elevatorList?: ContractElevator[]
  /** In lists only */
  elevatorInfo?: { num?: number; type?: ElevatorTally[]; brand?: ElevatorTally[] }
  files?: ContractFile[]
}

/** An edit also carries every other field of the record, as it was loaded. */
export interface ContractRequest {
  id?: string
  nature?: 'contractReceive' | 'contractPay'
  /** Yuan */
  totalMoney?: number | string | null
  billList: ContractBillLine[]
  partyA: PartyContact[] | ''
  partyB: PartyContact[] | ''
}

export interface NewContact {
  name?: string
  place?: string
  mobile?: string
  other?: string
}

export type ContractFilterName =
  | 'name'
  | 'number'
  | 'type'
  | 'receiveStatus'
  | 'payStatus'
  | 'project'
  | 'receiveNotHappenedMoney'
  | 'signTime'
  | 'partyA'
  | 'partyB'
  | 'elevatorType'
  | 'num'
  | 'isOver'
  | 'brand.str'
  | 'brand.num'

/** The calls of contracts for a role. Each page takes its own: pages of several roles may be open at once. */
export function contractFamily(role?: string) {
  const prefix = prefixOf(role)
  const path = `${prefix}contract/`
  type ProjectContact = NewContact & { project?: string; __type?: 'videru' }
  return {
    ...commonCalls<ContractRecord, ContractRequest, ContractFilterName>(path),
    typeConfigContract: createAPI<TypeChange, unknown>(`${prefix}module.typeconfig/contract`, true),
    upload: createAPI<{ __type: 'upload' }, ContractFile[]>(`${path}upload`, 'upload', silentSuccess),
    customers: lookup<TitledRow>(path, { __type: 'customer', __page: 'form' }),
    customerAdd: createAPI<{ title?: string }, unknown>(`${path}customerAdd`, true),
    contacts: lookup<PartyContact, { project: string; customer: string }>(path, {}),
    addProjectLinkMan: createAPI<ProjectContact, unknown>(`${path}addProjectLinkMan`, true),
    addCustomerLinkMan: createAPI<NewContact & { customer?: Reference }, unknown>(`${path}addCustomerLinkMan`, true),
  }
}

export type ContractFamily = ReturnType<typeof contractFamily>
