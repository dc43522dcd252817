/*
 * Tells how many elevators have a date that is near or past, and lists such elevators page by
 * page. The two calls are independent, and `_type` says which list is wanted.
 */
import type { ElevatorRecord, OfElevatorFilterName } from '../basic/elevator'
import { createAPI, type ListRequest, type PagingReply } from '../createAPI'
import { needsData } from '../derivedCalls'

/**
 * Each kind yields two counters in `RemindCounts`: "test" gives `test` and `testOver`. A kind
 * added here gets its pair by itself.
 */
export type RemindKind = 'test' | 'selfTest' | 'contractEnd' | 'speedLimiter' | 'elevatorSafe'

/** The elevators whose date is near, and with "Over" those whose date has passed */
export type RemindCounts = Partial<Record<`${RemindKind}${'' | 'Over'}`, number>>

const { silentSuccess } = createAPI.autoConfig
const path = '/weixin/videru.statistics.remind/'

export const init = needsData(createAPI<undefined, RemindCounts>(`${path}init`, silentSuccess))
export const getList = needsData(
  createAPI<ListRequest<{ _type: string }, OfElevatorFilterName>, PagingReply<ElevatorRecord>>(
    `${path}getList`,
    silentSuccess,
  ),
)
