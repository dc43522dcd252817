import type { ColorName } from '../colors'
import { EnumMaker } from '../EnumMaker'

export const OfficeSignFormActions = EnumMaker(['add', 'edit'])
export const WorkLogFormActions = EnumMaker(['add', 'edit'])

/** The tag of each status that the server gives a sign. Its dot in a calendar has the same colour. */
export const SignStatusStyles: Record<string, { str: string; class: ColorName } | undefined> = {
  一级迟到: { str: '一级', class: 'yellow' },
  二级迟到: { str: '二级', class: 'yellow' },
  三级迟到: { str: '三级', class: 'yellow' },
  早退: { str: '早退', class: 'yellow' },
  正常: { str: '正常', class: 'blue' },
  非必须: { str: '不必', class: 'blue' },
  缺卡: { str: '缺卡', class: 'red' },
}
