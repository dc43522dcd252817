import { createAPI, injectAPIData, type ListRequest, type PagingReply, type Reference } from '../createAPI'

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
