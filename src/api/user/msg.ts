import { createAPI, type ListRequest, type PagingReply, type Reference } from '../createAPI'
import { injectAPIData, needsData } from '../derivedCalls'
import type { OrderRecord } from '../order/records'

/** Inspections and self-tests that are due within weeks, and those that are overdue */
export type AnnualTestScope = 'test' | 'over' | 'selfTest' | 'selfTestOver'

/** A plot with the number of its elevators in question. Times are unix seconds. */
export interface AnnualTestPlot {
  id: string
  name?: string
  wygroup?: Reference
  count?: number
  nextTestData?: number
  nextSelfTestData?: number
}

export interface AnnualTestElevator {
  id: string
  info?: { position?: string }
  check?: { nextTestdate?: number; nextSelfTestDate?: number }
  clientgroup?: { staff?: Reference[] }
}

type AnnualTestRequest = ListRequest<{ __type: string; __scope: AnnualTestScope; plotId: string }>

const { silentSuccess } = createAPI.autoConfig

const annualTests = <Row>(__type: 'plot' | 'elevator') =>
  injectAPIData(
    createAPI<AnnualTestRequest, PagingReply<Row>>('/weixin/videru.wxmsg/getElevatorAnnualTestList', silentSuccess),
    {
      __type,
    },
  )

export const getElevatorAnnualTestList = {
  plot: annualTests<AnnualTestPlot>('plot'),
  elevator: annualTests<AnnualTestElevator>('elevator'),
}

const openOrders = (name: string) =>
  needsData(
    createAPI<
      ListRequest<{ _type: string }, 'wygroup' | 'plot' | 'status' | 'score'>,
      { list?: OrderRecord[]; total?: number }
    >(`/weixin/videru.wxmsg/${name}`, silentSuccess),
  )

/** Today's orders of one type that lack something */
export const getNotFinishList = openOrders('getNotFinishList')
/** The inspections whose defects are still to be rectified */
export const getWaitChangeList = openOrders('getWaitChangeList')
