import { EnumMaker, type EnumValues } from '../EnumMaker'

/** What the user may do with an entry of the multi-level select page. */
export const MultiLevelSelectActions = EnumMaker(['add', 'edit', 'delete', 'select'])
export type MultiLevelSelectAction = (typeof MultiLevelSelectActions)[typeof EnumValues][number]
