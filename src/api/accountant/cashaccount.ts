// The company's fund accounts. Amounts are fen.
import { createAPI, type ListRequest, type PagingReply } from '../createAPI'
import { injectAPIData } from '../derivedCalls'
import type { CashAccountRecord, CashAccountWriteForm } from './cashRecords'
import type { FinanceListReply, Id } from './finance'

const path = '/v5/weixin.accountant.cashaccount/'
const { silentSuccess } = createAPI.autoConfig

/** An account over a period. Its `balance` is the change. */
export interface AccountSummary extends CashAccountRecord {
  /**
   * With 10000 here and 12500 at the end, the inherited `balance` is 2500, a change of 25 yuan.
   */
  balanceStart?: number
  balanceEnd?: number
  inTime?: number
}

/**
 * The direction is in `balanceChangeType`, not in the sign of `money`: a "reduce" of 500 that
 * leaves a `balance` of 1500 started from 2000.
 */
export interface BalanceMovement {
  cashAccountId?: string
  accountName?: string
  bankName?: string
  bankAccount?: string
  /** Never negative */
  money?: number
  /** "reduce", or anything else for an increase */
  balanceChangeType?: string
  /** After the movement */
  balance?: number
  inTime?: number
  remark?: string
}

export type AccountFilterName =
  'accountName' | 'bankAccount' | 'bankName' | 'inTime_start' | 'inTime_end' | 'money' | 'inTime'

type Question = ListRequest<{ __type: string; isDisable: number; cashAccountId: string }, AccountFilterName>

/**
 * All three lists ask the same url and are told apart by the `__type` bound here. `Answer` cannot
 * be inferred from that string, so each list has to name its own.
 */
const getList = <Answer>(__type: string) =>
  injectAPIData(createAPI<Question, Answer>(`${path}getList`, silentSuccess), { __type })

/** With the `balance` of them all */
export const allAccounts = getList<{ list?: CashAccountRecord[]; balance?: number }>('account')
export const summaries = getList<FinanceListReply<AccountSummary>>('cashaccount')
export const movements = getList<PagingReply<BalanceMovement>>('cashrecord')

export const getInfo = createAPI<Id, CashAccountRecord>(`${path}getInfo`, silentSuccess)
export const init = createAPI<{ __page: 'list' }, unknown>(`${path}init`, silentSuccess)
export const add = createAPI<Omit<CashAccountWriteForm, 'id'>, unknown>(`${path}add`, true)
/**
 * The form's `balance` is in yuan while `getInfo` answers fen: 12345 as loaded has to go back as
 * 123.45. `isDisable` likewise changes from a number to a boolean.
 */
export const edit = createAPI<CashAccountWriteForm, unknown>(`${path}edit`, true)
export const del = createAPI<Id, unknown>(`${path}del`, true)
