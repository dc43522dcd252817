import type { APIResult, CallOptions } from '@/api/createAPI'
import type { MultiLevelSelectAction } from '@/utils/enums/common/multiLevelSelect'
import type { NavigationListeners } from '@/utils/helpers/navigationEvents'
import { openAddress, pageAddress } from '@/utils/helpers/openPage'
import type { TreeNode } from '@/utils/helpers/value'

/** A named category of a hierarchy that lives on the server. */
export interface LevelRow {
  id: string
  /** The parent's id, "0" at the top. */
  fid?: string
  title?: string
  /** 0 at the top. */
  level?: number
  inTime?: number
}

type Permission<Row> = boolean | ((node: TreeNode<Row>, action: MultiLevelSelectAction) => boolean)

interface Rule<Row> {
  /** Below the top level */
  enabled: Permission<Row>
  /** At the top level */
  rootEnabled: Permission<Row>
}

export interface LevelRules<Row> extends Record<Exclude<MultiLevelSelectAction, 'add'>, Rule<Row>> {
  /** `enabled` is for adding under any entry, `rootEnabled` for adding entries of the top level. */
  add: { enabled: Permission<Row>; rootEnabled: boolean | (() => boolean) }
}

type Change<Data> = (data: Data, ...options: CallOptions) => Promise<APIResult<unknown>>

export interface MultiLevelSelectConfig<Row extends LevelRow = LevelRow> {
  pageTitle: string
  /** Without a rule an entry can be selected, and nothing else. */
  allow?: { [Action in MultiLevelSelectAction]?: Partial<LevelRules<Row>[Action]> }
  api: {
    /** Answers the whole hierarchy, parents before their children. */
    list(data?: undefined, ...options: CallOptions): Promise<APIResult<Row[] | null>>
    add: Change<{ title: string; fid: string; level: number }>
    edit: Change<{ title: string; id: string }>
    delete: Change<{ id: string }>
  }
  searchKeywords?: string
}

/** What the reply `callback` carries. */
export interface MultiLevelSelection<Row extends LevelRow = LevelRow> {
  /** The titles from the top down to the entry */
  fullPath: string
  item: Row
}

export interface MultiLevelSelectOpening<Row extends LevelRow = LevelRow> {
  hears: { initialize: MultiLevelSelectConfig<Row> }
  replies: { callback: MultiLevelSelection<Row>; action: MultiLevelSelectAction }
}

/**
 * Lets the user pick an entry of a hierarchy, and keep the hierarchy where the rules allow it. Replies `callback` with
 * the picked entry, and `action` with the `MultiLevelSelectActions` after each pick and each change.
 */
export function openMultiLevelSelect<Row extends LevelRow>(
  config: MultiLevelSelectConfig<Row>,
  events: NavigationListeners<MultiLevelSelectOpening<Row>['replies']>,
): void {
  // By its address: the page takes rows of any kind and hands the same ones back, which its own types can't tell.
  const emits = [{ name: 'initialize', data: config }]
  openAddress(pageAddress('pages/common/multiLevelSelect/index'), { events, emits })
}
