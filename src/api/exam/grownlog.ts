import { createAPI, type ListRequest, type PagingReply } from '../createAPI'

/** A day on which the user has studied. */
export interface GrowthRow {
  date?: number
  /** Questions of that day */
  number?: number
  /** Questions up to that day */
  totalNumber?: number
  continueDays?: number
}

export const getList = createAPI<ListRequest, PagingReply<GrowthRow>>(
  '/weixin/videru.exam.grownlog/getList',
  createAPI.autoConfig.silentSuccess,
)
