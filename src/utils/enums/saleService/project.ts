import { EnumMaker } from '../EnumMaker'

/** Sent as the `__type` of the list. */
export const ProjectListTab = EnumMaker(['normal', 'cancel'])

export const ProjectInfoTab = EnumMaker(['project', 'followup', 'track', 'other', 'install', 'elevator'])
