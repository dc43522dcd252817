import type { PlanElevator, PlanOrderRequest } from '@/api/order/plan'

/** What to ask for the order behind an elevator of a day's list. One that was made up for has it on another day. */
export function orderRequestOf({ id, exceedlog }: PlanElevator, type: string, time: string): PlanOrderRequest {
  const late = type === 'EXCEED' ? exceedlog?.[0] : undefined
  if (!late) return { elevator: id, type, time }
  return { elevator: id, type: late.status ? 'DONE' : 'WIP', time: late.time ?? time }
}
