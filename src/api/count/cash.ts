// Three paths serve the fund reports and the loans. What is meant is told by the fields of the request.
import { type APICall, createAPI, type ListRequest, type PagingReply, type ServerReply, succeeded } from '../createAPI'
import type {
  AppLimit,
  CashLineKind,
  CashLinesConfig,
  FundReportCashLine,
  FundReportChartData,
  FundReportCheckRecord,
  FundReportRecord,
  LoanRecord,
  LoanStatistics,
  LoanSummary,
  PeriodKey,
} from './cashRecords'

const { silentSuccess } = createAPI.autoConfig

const operation =
  (name: string) =>
  <Request, Answer, Beside = unknown>() =>
    createAPI<Request, Answer, Beside>(`/v6/weixin.count.cash/${name}`, silentSuccess)

const getList = operation('lists')
const getInfo = operation('find')
const borrow = operation('borrow')

/** Puts what stands beside `data` into the answer, so that it counts, or is dropped, with the rest of it. */
function gathered<Request, Answer, Beside, Whole>(
  call: APICall<Request, Answer, Beside>,
  gather: (reply: ServerReply<Answer, Beside>) => Whole | undefined,
): APICall<Request, Whole> {
  return async (...args) => {
    const result = await call(...args)
    return succeeded(result) ? { ...result, response: { ...result.response, data: gather(result.response) } } : result
  }
}

type Limited = { appLimit?: AppLimit }

export const reports = gathered(
  getList<ListRequest<{ pageLoadingEnd: boolean; type: PeriodKey }>, PagingReply<FundReportRecord>, Limited>(),
  ({ data, appLimit }) => ({ list: data?.list, appLimit }),
)

export const report = gathered(
  getInfo<{ id: string; __type: string }, FundReportRecord, Limited>(),
  ({ data, appLimit }) => data && { ...data, appLimit },
)

export const checkRecord = getInfo<{ id: string; __pageType: 'checkInfo' }, FundReportCheckRecord>()

export const cashLines = gathered(
  getList<
    ListRequest<{ __type: 'cashList'; tabType: CashLineKind; id: string; pageType: string; pageFrom: string }>,
    PagingReply<FundReportCashLine>,
    { total?: number; config?: CashLinesConfig }
  >(),
  ({ data, total, config }) => ({ list: data?.list, total, config }),
)

export const chartData = gathered(
  getList<{ __type: 'chartData' }, FundReportChartData, Limited>(),
  ({ data, appLimit }) => ({ ...data, appLimit }),
)

/** `__type` is "push" for the loans that a message reminds of, and `id` is that of the message's record. */
type Origin = { id: string; __type: string }

export const loanSummary = borrow<{ __type: 'total' }, LoanSummary>()
export const loan = borrow<{ id: string; __type: 'info' }, LoanRecord>()

export const loanCards = gathered(
  borrow<ListRequest<Origin>, PagingReply<LoanRecord>, { config_interval?: number | string }>(),
  ({ data, config_interval }) => ({ ...data, config_interval }),
)

export const loanTable = gathered(
  borrow<
    ListRequest<Origin & { pageOnceLoadingEnd: boolean; __tab: 'in' | 'out'; typeId: string }>,
    PagingReply<LoanRecord>,
    { totalData?: LoanStatistics }
  >(),
  ({ data, totalData }) => ({ list: data?.list, totalData }),
)
