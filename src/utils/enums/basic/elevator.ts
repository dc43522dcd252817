/*
 * Tables of an elevator's running state, its type and the result of its annual inspection, each
 * entry joining an id to a label. Types also carry an icon, which `elevatorTypeIcon` finds by id.
 */
import { EnumMaker, getEnumById } from '../EnumMaker'

/**
 * The `bg-` classes are the badge form: white letters on the colour.
 */
export const ElevatorRunStatus = EnumMaker([
  ['normal', { id: '56f4e743fe96926433000029', str: '正常运行', class: 'bg-green' }],
  ['in_maintain', { id: '56f9f0e4fe9692e422000029', str: '正在保养', class: 'bg-blue' }],
  ['in_repair', { id: '56f9f0eafe9692e42200002a', str: '正在维修', class: 'bg-yellow' }],
  ['need_repair', { id: '582e5874b8a752ae7b8b4567', str: '已报修', class: 'bg-red' }],
  ['unable', { id: '583bef87b8a75264219a1548', str: '停止运行', class: 'bg-gray' }],
])

export const ElevatorType = EnumMaker([
  ['ke_ti', { id: '581ff00ab8a752c505e734d6', str: '客梯', icon: 'icon-keti' }],
  ['za_wu_ti', { id: '58983a90b8a752694b8b4567', str: '杂物梯', icon: 'icon-zawuti' }],
  ['huo_ti', { id: '581ff031b8a752c305e734d7', str: '货梯', icon: 'icon-huoti1' }],
  ['can_ti', { id: '59409a16b8a75262617b23c9', str: '餐梯', icon: 'icon-canti' }],
  ['fu_ti', { id: '581ff011b8a752c305e734d6', str: '扶梯', icon: 'icon-futi1' }],
  ['zi_dong_ren_xing_dao', { id: '5b2c81189ab12054ce69a24f', str: '自动人行道', icon: 'icon-zidongrenhangdao' }],
  ['yi_yong_ti', { id: '5b2c810a9ab120513a7c72fd', str: '医用电梯', icon: 'icon-yiyongdianti' }],
  ['guan_guang_ti', { id: '5b2c80fb9ab120594b42eada', str: '观光电梯', icon: 'icon-guanguangdianti' }],
])

/**
 * Without an id, or with one that matches no entry, the fallback icon is returned, so the result
 * is never undefined. For example, '581ff031b8a752c305e734d7' gives 'icon-huoti1'.
 */
export function elevatorTypeIcon(id?: string): string {
  return getEnumById(ElevatorType, id)?.icon ?? 'icon-weizhileixingdianti'
}

/** Result of an annual inspection. */
export const ElevatorYearSurveyStatus = EnumMaker([
  ['not_qualified', { id: '0', str: '不合格' }],
  ['qualified', { id: '1', str: '合格' }],
])
