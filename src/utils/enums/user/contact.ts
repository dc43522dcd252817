import { EnumMaker } from '../EnumMaker'

/** Why the form of a staff member was opened: the value of its query field `action`. */
export const UserContactFormActions = EnumMaker(['add', 'edit'])
