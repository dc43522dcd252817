import { EnumMaker } from './EnumMaker'

export const FilecabinetItemTypes = EnumMaker([
  ['file', { id: '5e7177151dbdbe5b9601e2f5', str: '文件' }],
  ['folder', { id: '5e71770a1dbdbe6f150f1654', str: '目录' }],
])

/** Who may see a folder: whoever sees the one above it, or the staff that it names. */
export const FilecabinetItemAllowTypes = EnumMaker([
  ['public', { id: '5e7176c01dbdbe1ba85a5d12', str: '公开' }],
  ['restrict', { id: '5e7176af1dbdbe72103a84c3', str: '限制' }],
])

export const FilecabinetSpecialAttributeTypes = EnumMaker([
  ['plot_data', { id: '5e7875a51dbdbe7ed7409034', str: '项目资料' }],
])

export const FilecabinetProtectMethods = EnumMaker([
  ['none', { id: 'none', str: '无' }],
  ['password', { id: 'password', str: '密码' }],
])

export const FilecabinetFormActions = EnumMaker(['add', 'edit'])
