/*
 * Describes the form of an attendance rule as tables of fields. Each select pairs the list that
 * the user picks from with the text that stands for the stored value, so the two have to agree on
 * the shape of that value. The basic fields are built anew on each call, whereas the limits are
 * one shared array.
 */
import type { Reference } from '@/api/createAPI'
import { getSignClassList } from '@/api/office/sign'
import type { SignClassReference, SignConfigRecord } from '@/api/office/signRecords'
import type { ListModalSettings } from '@/components/dialog/ListModal/settings'
import { optionList, several, toReference } from '@/components/dialog/pickLists'
import type { Field } from '@/components/form/FormItems/fields'
import { type Person, servingStaff, staffList } from '@/features/staff/staffLists'
import { classText } from '../signTexts'

/**
 * The settings after the spread win over those of `optionList`, and callers override them in the
 * same way.
 */
const confirmedChoice = (dataSource: ListModalSettings['dataSource']): ListModalSettings => ({
  ...optionList('请选择', dataSource),
  selectItemTheme: 'checker',
  selectRequireConfirm: true,
  enableSelectConfirmButton: true,
  enableClearButton: true,
})

export const classList: ListModalSettings = {
  ...confirmedChoice(getSignClassList),
  listItemText: (signClass: SignClassReference) => classText(signClass),
}

/** Picks one of the numbers from 0 to `highest`. A stored number beyond them stays until another is picked. */
function numberList(highest: number, text: (val: number) => string): ListModalSettings {
  // Zero is an option too, so a `highest` of 5 gives six of them, 0 to 5.
  const options = Array.from({ length: highest + 1 }, (_, val) => ({ id: val, val, str: text(val) }))
  return { ...confirmedChoice(options), resultFormatter: 'val' }
}

const withTeam = (person: Person & { clientTeam?: object }) => ({
  ...toReference(person),
  clientTeam: person.clientTeam,
})

export const basicFields = (): Field<SignConfigRecord>[] => [
  { type: 'text', label: '考勤规则名称', prop: 'name', placeholder: '规则名称' },
  {
    type: 'select',
    label: '参与考勤人员',
    prop: 'staff',
    options: several(staffList(servingStaff, { value: withTeam })),
    // One person is shown by name, three as the first name followed by 等3人.
    valueRender: (staff?: Reference[]) =>
      staff && staff.length > 1 ? `${staff[0]?.str ?? ''} 等${staff.length}人` : staff?.[0]?.str,
  },
  { type: 'select', label: '考勤默认班次', prop: 'defaultSignClass', options: classList, valueRender: classText },
]

export const limitFields: Field<SignConfigRecord>[] = [
  {
    type: 'select',
    label: '必传照片',
    prop: 'signLimit.photoNumber',
    options: numberList(5, (count) => (count ? `${count}张` : '0')),
    // No photos and no value both leave the field blank, although the list itself offers a 0.
    valueRender: (count?: number) => (Number(count) ? `${count}张` : ''),
  },
  { type: 'switch', label: '必填备注', prop: 'signLimit.remarkMust' },
  {
    type: 'select',
    label: '有效时间',
    prop: 'signLimit.photoMinute',
    options: numberList(30, (minutes) => `${minutes}分钟`),
    // Unlike the photos, 0 is shown here, as 0分钟. Only a missing value is blank.
    valueRender: (minutes?: number | null) => (minutes === undefined || minutes === null ? '' : `${minutes}分钟`),
  },
]
