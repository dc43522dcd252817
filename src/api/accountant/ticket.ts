import type { ListSearch } from '../common'
import { createAPI, type ListRequest, type PagingReply, type Reference } from '../createAPI'
import type { TypeRow } from './finance'

const path = '/v5/weixin.accountant.ticket/'
const { silentSuccess } = createAPI.autoConfig

/** The kinds of invoices as a list, or for the page "proofsList" the trees of types. */
export const init = createAPI<
  ListSearch & { __type?: string; __page: string },
  PagingReply<{ id: string; title?: string }> & { billType?: TypeRow[]; contractType?: TypeRow[] }
>(`${path}init`, silentSuccess)

/** A bill that an invoice can be made out for. */
export interface ProofBill {
  id: string
  orderid?: string
  type?: Reference
  project?: Reference
  client?: Reference
  contract?: { number?: string; type?: Reference }
  billMoney?: number
  payOrReceiveTime?: number
  remark?: string
}

export const getProofsList = createAPI<
  ListRequest<{ nature: 'receive' | 'pay'; __type: string }>,
  PagingReply<ProofBill>
>(`${path}getProofsList`, silentSuccess)
