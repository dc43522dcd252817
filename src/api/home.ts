import type { PushMessage } from '@/utils/pushMessages'
import { createAPI, injectAPIData } from './createAPI'

/** An entry of the server's menu tree. Only entries whose `isMenu` is true are shown in the tree's pages. */
export interface MenuItem {
  id: string
  title: string
  isMenu?: boolean
  /** Name of the icon. */
  remark?: string
  appPage?: string
}
export interface MenuGroup {
  title: string
  isMenu?: boolean
  subMenu?: MenuItem[]
}
export interface MenuTree {
  subMenu?: MenuGroup[]
}
/** A coloured tile of an entry panel. */
export interface PanelTile {
  title: string
  description?: string
  color?: string
  icon?: string
  appPage?: string
}
export interface PushBlock {
  pushList?: { list?: PushMessage[]; links?: number }
  unreadPushCount?: number
}

export interface IndexAnswer extends PushBlock {
  entries?: string[]
  menus?: MenuTree
}

type Fields = Record<string, unknown>

export const getUpdateInfo = createAPI<undefined, { version: string; url?: string; force?: boolean }>(
  '/index/app/getUpdateInfo',
  createAPI.autoConfig.passive,
)
export const getIndex = createAPI<Fields, IndexAnswer>('/weixin/videru.main/index', createAPI.autoConfig.silentSuccess)

export const getIndexPushClick = injectAPIData(getIndex, { __action: 'pushClick' })
