import { createAPI, type ListRequest, type PagingReply } from '../createAPI'

/** Times are unix seconds. */
export interface AnnounceRecord {
  id: string
  title?: string
  inTime?: number
  /** Who published it */
  publish?: string
  noticeType?: string
  /** The staff who have read it so far */
  readLog?: AnnounceReader[]
}

interface AnnounceReader {
  id: string
  str?: string
  clientTeam?: { str?: string }
  time?: number
}

export interface AnnounceInfo extends AnnounceRecord {
  /** HTML */
  content?: string
}

const { silentSuccess, silentWrite } = createAPI.autoConfig
const path = '/weixin/videru.announce/'

type AnnounceFilterName = 'title' | 'type' | 'addStaff' | 'noticeType' | 'inTime' | 'status'

export const getAnnounceList = createAPI<ListRequest<unknown, AnnounceFilterName>, PagingReply<AnnounceRecord>>(
  `${path}getList`,
  silentSuccess,
)
/** The server notes who has read it. */
export const getAnnounceInfo = createAPI<{ id: string }, AnnounceInfo>(`${path}getInfo`, silentWrite)
