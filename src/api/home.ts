import type { ElevatorRecord } from './basic/elevator'
import type { MenuItem, MenuTree } from './common'
import { createAPI, type ListRequest } from './createAPI'
import { injectAPIData } from './derivedCalls'
import type { OfficeApplicationRecord } from './office/applicationRecords'

/** A coloured tile of an entry panel. */
export interface PanelTile {
  title?: string
  description?: string
  color?: string
  icon?: string
  appPage?: string
}
/** A message of the push service, as the server also lists it. `info` holds the fields of the record it reports. */
export interface PushMessage {
  id: string
  messageType?: { id: string }
  sendType?: { id: string }
  read?: boolean
  inTime?: string | number
  info?: { title?: string; body?: string; [field: string]: unknown }
  /** In seconds */
  time?: number
  serviceStaff?: { name?: string; phone?: string }
}

/** The latest push messages. `links` is the number of pages of the whole list. */
export interface PushBlock {
  pushList?: { list?: PushMessage[]; links?: number }
  unreadPushCount?: number
}

export interface IndexAnswer extends PushBlock {
  /** The business areas whose panels the user may open, in the order shown. */
  entries?: string[]
  menus?: MenuTree
}

interface PanelAnswer extends PushBlock {
  menus?: MenuItem[]
}

export interface VideruAnswer extends PanelAnswer {
  overview?: {
    planElevators?: number
    repairOrderCount?: number
    maintainOrderCount?: number
  }
  repairOverview?: { unFinishedNumber?: number; severeExpireNumber?: number; generalExpireNumber?: number }
  statisticsMenus?: PanelTile[]
}

export interface StorageAnswer extends PanelAnswer {
  goodsActions?: PanelTile[]
  goodsCodeActions?: PanelTile[]
}

/** Today's attendance. */
export interface SignOverview {
  log?: {
    /** Unix seconds, missing while there is no sign. */
    time?: number
    configTime?: number
    isNormal?: boolean
    status?: string
  }[]
  signConfig?: object
}

export interface OAAnswer {
  sign?: SignOverview
  menus?: MenuItem[]
  /** Waits for the user's approval. */
  unfinishedApplication?: OfficeApplicationRecord[]
}

/** Fen: in total, received or paid, and still open. */
interface MoneyOverview {
  money?: number
  happenedMoney?: number
  notHappenedMoney?: number
}
export type PayOverview = Partial<Record<'receive' | 'pay', MoneyOverview>>

export interface AccountantAnswer extends PanelAnswer {
  overview?: { contract?: PayOverview; bill?: PayOverview }
}
export interface SaleServiceAnswer extends AccountantAnswer {
  project?: { all?: number; ongoing?: number; cancel?: number }
}
export interface InstallServiceAnswer extends AccountantAnswer {
  project?: { all?: number; start?: number; noStart?: number; over?: number }
}

export interface PushListAnswer {
  list?: PushMessage[]
  count?: number
  links?: number
  unreadCount?: number
}

/** The business area, and what is asked of it instead of its panel */
type Scope = { __type?: string; __action?: 'pushList' | 'pushClick' }
type PushListRequest = ListRequest<Scope, 'sendType.id' | 'inTime' | 'read'>

const { silentSuccess, passive } = createAPI.autoConfig
const indexPath = '/weixin/videru.main/index'

export const getUpdateInfo = createAPI<undefined, { version?: string; url?: string; force?: boolean }>(
  '/index/app/getUpdateInfo',
  passive,
)
/** The elevator that a scanned code stands for. */
export const getElevator = createAPI<{ content: string }, ElevatorRecord>(
  '/weixin/videru.main/getElevator',
  silentSuccess,
)

export const getIndex = createAPI<Scope, IndexAnswer>(indexPath, silentSuccess)

/** The home call for one business area and one action of it. */
const derive = <Answer, Request extends Scope = Scope>(fixed: Partial<Request>) =>
  injectAPIData(createAPI<Request, Answer>(indexPath, silentSuccess), fixed)
const pushList = (__type?: string) =>
  derive<PushListAnswer, PushListRequest>({ ...(__type && { __type }), __action: 'pushList' })
const pushClick = (__type?: string) =>
  derive<unknown, Scope & { id: string }>({ ...(__type && { __type }), __action: 'pushClick' })

export const getIndexPushList = pushList()
export const getIndexPushClick = pushClick()

export const getIndexVideru = derive<VideruAnswer>({ __type: 'videru' })
export const getIndexVideruPushList = pushList('videru')
export const getIndexVideruPushClick = pushClick('videru')

export const getIndexStorage = derive<StorageAnswer>({ __type: 'storage' })
export const getIndexStoragePushList = pushList('storage')
export const getIndexStoragePushClick = pushClick('storage')

export const getIndexOA = derive<OAAnswer>({ __type: 'oa' })

export const getIndexAccountant = derive<AccountantAnswer>({ __type: 'accountant' })
export const getIndexAccountantPushList = pushList('accountant')
export const getIndexAccountantPushClick = pushClick('accountant')

export const getIndexSaleService = derive<SaleServiceAnswer>({ __type: 'saleservice' })
export const getIndexSaleServicePushList = pushList('saleservice')
export const getIndexSaleServicePushClick = pushClick('saleservice')

export const getIndexInstallService = derive<InstallServiceAnswer>({ __type: 'installservice' })
export const getIndexInstallServicePushList = pushList('installservice')
export const getIndexInstallServicePushClick = pushClick('installservice')
