import type { ElevatorRecord } from './basic/elevator'
import { createAPI, type ListRequest, type PagingReply, type Reference } from './createAPI'
import { injectAPIData } from './derivedCalls'

type Id = Pick<Reference, 'id'>

export interface AssignmentTeam {
  id: string
  /** The department above, 0 at the top */
  fid?: string | number
  name?: string
}

export interface AssignmentStaff {
  id: string
  name?: string
  mobile?: string
  clientTeam?: Id
}

/** The whole company, or one of its staff. */
export type Assignment =
  | {
      type?: 'tree'
      team?: AssignmentTeam[]
      staff?: AssignmentStaff[]
      /** With the department and the staff in charge */
      elevator?: { clientTeam?: Id; clientgroup?: { staff?: Id[] } }[]
    }
  | { type?: 'staff'; staff?: AssignmentStaff & { elevatorCount?: number } }

export interface AssignedPlot {
  id: string
  name?: string
  wygroup?: Reference
  allElevatorCount?: number
  /** Those that the department or the member of staff is in charge of */
  elevatorCount?: number
}

type Request = ListRequest<
  { __type: string; __from: string; teamId: string; staffId: string; plotId: string },
  'wygroup' | 'plot' | 'info.position' | 'status.run.id'
>

function action<Answer>(__type: string, __from: string) {
  const call = createAPI<Request, Answer>(
    '/weixin/videru.elevatorassignment/action',
    createAPI.autoConfig.silentSuccess,
  )
  return injectAPIData(call, { __type, __from })
}

export const getInfo = action<Assignment>('getInfo', 'index')
export const getPlots = action<PagingReply<AssignedPlot>>('getList', 'plotView')
export const getElevators = action<PagingReply<ElevatorRecord>>('getList', 'plotElevatorView')
