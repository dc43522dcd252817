import { createAPI } from '../createAPI'

/** Whether an exam waits for the user. The reply's `msg` is what to tell them. */
export const getIsHasPlan = createAPI<{ __type: 'isHasPlan' }, { isHasPlan?: unknown }>(
  '/weixin/videru.exam.paperlog/getList',
  createAPI.autoConfig.silentSuccess,
)
