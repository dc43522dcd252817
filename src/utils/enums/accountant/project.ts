import { EnumMaker } from '../EnumMaker'

/** The business lines of a project. */
export const ProjectBusinessType = EnumMaker([
  ['sale', { id: '5f12930a1dbdbe74563a3463', str: '销售' }],
  ['install', { id: '5f1293161dbdbe6c2405b367', str: '工程' }],
  ['videru', { id: '5f12931f1dbdbe54b81e7dd6', str: '维保' }],
  ['goods', { id: '5f1293351dbdbe5320089a04', str: '配件' }],
  ['other', { id: '5f1293401dbdbe1cc05e9f99', str: '其他' }],
])

/** For whom a page of projects, contracts or bills works: its query field `role`, which picks the server's calls. */
export const RoleType = EnumMaker(['saleService', 'installService', 'accountant'])
