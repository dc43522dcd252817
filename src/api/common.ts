import type { AutoConfig } from './autoConfig'
import {
  type APIResult,
  type CallOptions,
  createAPI,
  type Operation,
  type PagingReply,
  type Reference,
  type Sparse,
} from './createAPI'

interface Named {
  id: string
  name?: string
}

/** An entry of one of the company's own tables: a kind, a level, a reason */
export interface TitledRow {
  id: string
  title?: string
}

export interface PlotChoice extends Named {
  area?: Reference
  wygroup?: Reference
}

export interface TeamChoice extends Named {
  /** Id of the parent, "0" at the top. */
  fid?: string
  /** The names of the departments from the top down to this one. */
  mergeName?: string[]
}

export interface AreaChoice {
  id: string
  aid?: string
  pid?: string
  level?: number
  mergename?: string
}

export interface ElevatorChoice {
  id: string
  info?: { position?: string }
  plot?: Reference
  wygroup?: Reference
  status?: { run?: Reference }
}

/** An entry of the server's menu tree. Only entries whose `isMenu` is true are shown in the tree's pages. */
export interface MenuItem {
  id: string
  title?: string
  isMenu?: boolean
  /** Name of the icon. */
  remark?: string
  appPage?: string
}
export interface MenuGroup {
  title?: string
  isMenu?: boolean
  subMenu?: MenuItem[]
}
export interface MenuTree {
  subMenu?: MenuGroup[]
}

/** What a pick list adds to its request. */
export interface ListSearch {
  keywords?: string
  _page?: number
  _limit?: number
}

type Rows<Row> = Row[] | PagingReply<Row>
type OfWygroup = { filter?: { wygroup: { id: string } } }

/** The server's option lists by name: the fields each takes, and its answer. */
interface CommonLists {
  plot: { fields: OfWygroup; answer: Rows<PlotChoice> }
  wygroup: { fields: OfWygroup; answer: Rows<Named> }
  team: { fields: { extra: 'lookContent' }; answer: Rows<TeamChoice> }
  area: { fields: unknown; answer: Rows<AreaChoice> }
  place: { fields: unknown; answer: Rows<Named> }
  elevator: { fields: { filter: { plot: { id?: string } } }; answer: Rows<ElevatorChoice> }
  /** The menus that the staff member may open. */
  permission: { fields: unknown; answer: MenuTree }
}

type PermissionAnswer = Record<string, boolean>

interface GetList extends Pick<Operation<never, unknown>, 'url' | 'methods'> {
  (data: { name: 'permission'; target: string[] }, ...options: CallOptions): Promise<APIResult<PermissionAnswer>>
  <Name extends keyof CommonLists>(
    data: { name: Name } & ListSearch & CommonLists[Name]['fields'],
    ...options: CallOptions
  ): Promise<APIResult<Sparse<CommonLists[Name]['answer']>>>
}

/** A department with its staff. */
export interface TeamsInfoNode {
  id: string
  /** Id of the parent, "0" at the top. */
  fid?: string
  /** The names of the departments from the top down to this one. */
  mergeName?: string[]
  staff?: (Named & { mobile?: string; headimgurl?: string })[]
}

interface TeamsInfoQuery extends ListSearch {
  /** Only the departments that the signed-in staff member may look into. */
  extra?: 'lookContent'
  filter?: { _scope: 'all'; search?: 'keywords' }
  /** Values of `StaffStatus`, or their ids. */
  staffStatus?: readonly (Reference | string)[]
}

/** A position in GCJ-02 coordinates, as server calls take it */
export interface Gps {
  lat: number
  lng: number
  type: 'autonavi'
}

interface Place {
  name?: string
  address?: string
  /** Longitude and latitude, parted by a comma */
  location?: string
}

export interface GeolocationAnswer {
  formatted_address?: string
  pois?: Place[]
}

const { silentSuccess } = createAPI.autoConfig

export const getList = createAPI('/weixin/common/getList', silentSuccess) as GetList
export const getTeamsInfo = createAPI<TeamsInfoQuery, Rows<TeamsInfoNode>>('/weixin/common/getTeamsInfo', silentSuccess)
/** The address of a position and the places near it, or the places that match a text. */
export const geolocation = createAPI<
  { gps: Gps; id?: string } | { keywords: string; mode: 'place' },
  GeolocationAnswer
>('/weixin/common/geolocation', silentSuccess)
export const reportCoordinate = createAPI<{ amap: { latitude: number; longitude: number } }, unknown>(
  '/weixin/common/reportCoordinate',
  silentSuccess,
)
/** How the document service shows a file. */
export const previewFrame = createAPI<
  { url: string; fileName: string },
  { preview_service_url?: string; pageConfig?: object }
>('/weixin/common/previewFrame', silentSuccess)

/** Which of the actions the signed-in staff member may take. An action that is left out is refused. */
export const checkPermissions = (keys: string[], auto: AutoConfig) =>
  getList({ name: 'permission', target: keys }, auto)
