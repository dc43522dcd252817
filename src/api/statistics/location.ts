import type { ElevatorRecord } from '../basic/elevator'
import { createAPI } from '../createAPI'
import { needsData } from '../derivedCalls'
import { findClient, type StaffInfo } from '../staff'

export const staffGps = needsData(findClient)

/** The `time` of a log is the start of its day. */
export interface PlacedElevator extends ElevatorRecord {
  servicelog?: { time?: number }[]
  exceedlog?: { time?: number }[]
}

export interface PlacedStaff extends Pick<StaffInfo, 'id' | 'name' | 'mobile' | 'clientTeam'> {
  /** The last fix */
  gps?: ElevatorRecord['gps']
}

export interface Positions {
  all?: { elevator?: PlacedElevator[]; staff?: PlacedStaff[] }
  /** Those of `all` that match, in the order in which they are shown */
  filter?: { elevator?: { id: string }[]; staff?: { id: string }[] }
}

export const locationGetList = needsData(
  createAPI<object, Positions>('/weixin/videru.location/getList', createAPI.autoConfig.silentSuccess),
)
