import { createAPI, RequestMethods } from '../createAPI'
import { needsData } from '../derivedCalls'
import { callsOfAllOrders } from './calls'
import type { InspectEntry, OrderImages, OrderRecord } from './records'

type Id = { id: string }
type Entries = { inspectitems: Record<string, InspectEntry> }

/** The server drops a save whose number is lower than one it has had. */
type Numbered = Id & { __sequence: number }

const { passive, silentWrite } = createAPI.autoConfig
const { upload } = RequestMethods
const path = '/weixin/videru.inspect/'

export const inspectAPI = {
  ...callsOfAllOrders(path),
  save: createAPI<Numbered & (({ __type: 'inspectitems' } & Entries) | { __type: 'remark'; remark: string }), unknown>(
    `${path}save`,
    { ...passive, writes: true },
  ),
  submitChangeHistory: createAPI<Id & Entries, Partial<OrderRecord>>(`${path}submitChangeHistory`, true),
  /** `id` is that of the rectification, `inspectitems` the status that each item is given. */
  handleChangeHistory: createAPI<Id & { orderId: string; inspectitems: Record<string, string> }, Partial<OrderRecord>>(
    `${path}handleChangeHistory`,
    true,
  ),
}

/** The photos of an inspection travel as variants of its calls. */
export const inspectPhotoAPI = {
  append: createAPI<Id & { __type: 'image'; __action: 'append' }, OrderImages>(`${path}save`, upload, silentWrite),
  delete: createAPI<Id & { __type: 'image'; __action: 'delete'; image: string[] }, OrderImages>(
    `${path}save`,
    silentWrite,
  ),
  /** These two only store the photos, and answer their addresses. */
  ofDefect: needsData(
    createAPI<Id & { __type: 'uploadInspectitemImage' }, string[]>(`${path}save`, upload, silentWrite),
  ),
  ofRectification: needsData(
    createAPI<Id & { __type: 'uploadImage' }, string[]>(`${path}submitChangeHistory`, upload, silentWrite),
  ),
}
