/*
 * Maintenance orders have the calls of all orders, those of service orders, and one more.
 */
import { createAPI } from '../createAPI'
import { callsOfAllOrders, callsOfServiceOrders } from './calls'

const path = '/weixin/videru.maintain/'

export const maintainAPI = {
  ...callsOfAllOrders(path),
  ...callsOfServiceOrders(path),
  setNextmaintain: createAPI<{ id: string; __type: 'ymd'; date: string }, unknown>(`${path}setNextmaintain`, true),
}
