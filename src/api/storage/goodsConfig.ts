/*
 * Adds, renames and deletes the categories and labels of goods, each kind on its own path with a
 * `__type` that names the action.
 */
import { createAPI } from '../createAPI'
import { typedCalls } from './common'

/**
 * Labels share this shape with categories, so `addLabel` too must be given a `fid` and a `level`.
 */
type NewEntry = { title: string; fid: string; level: number }
type Renamed = { title: string; id: string }

const { silentWrite } = createAPI.autoConfig

const category = typedCalls('/v6/weixin.storage.config.goodscode/category', silentWrite)
export const addCategory = category<NewEntry, unknown>('add')
export const editCategory = category<Renamed, unknown>('edit')
export const deleteCategory = category<{ id: string }, unknown>('del')

const label = typedCalls('/v6/weixin.storage.config.goodscode/label', silentWrite)
export const addLabel = label<NewEntry, unknown>('add')
export const editLabel = label<Renamed, unknown>('edit')
export const deleteLabel = label<{ id: string }, unknown>('del')
