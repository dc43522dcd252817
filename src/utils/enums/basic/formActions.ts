import { EnumMaker } from '../EnumMaker'

/** Why a form was opened: the value of its query field `action`. */
export const BasicWygroupFormActions = EnumMaker(['add', 'edit'])
export const BasicPlotFormActions = EnumMaker(['add', 'edit'])
