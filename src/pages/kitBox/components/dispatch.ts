// The tables that project transfers and project notices share.
import { getTeamsInfo } from '@/api/common'
import type { APICall } from '@/api/createAPI'
import { injectAPIData } from '@/api/derivedCalls'
import type { DispatchForm, DispatchRecord, ProjectChoice, ProjectSearch, Projects } from '@/api/kitBox/dispatch'
import { question } from '@/api/untilAnswered'
import { namedList, several, toReference, wholeList } from '@/components/dialog/pickLists'
import type { AnyField } from '@/components/form/FormItems/fields'
import { dateRangeFilter, textFilter } from '@/components/list/filters'
import type { LineField } from '@/components/record/RecordLines.vue'
import { servingStaffById, staffList } from '@/features/staff/staffLists'
import { joinNames, nameOf, second } from '@/utils/formats'

export const projectFilter = textFilter('项目名称', 'project')
export const sendingFilters = [
  dateRangeFilter('提交时间', 'inTime'),
  textFilter('发起人', 'staff'),
  textFilter('接收人员', 'receiveStaffs'),
]

type Line = LineField<DispatchRecord>

export const subjectLines: Line[] = [
  { name: '标题:', prop: 'name' },
  { name: '关联项目:', prop: 'project.str' },
]
export const receiversLine: Line = { name: '接收人员:', source: ({ receiveStaffs }) => joinNames(receiveStaffs, '，') }
export const peopleLines: Line[] = [
  receiversLine,
  {
    name: '其它人查阅:',
    source: ({ otherStaffs }) => (Array.isArray(otherStaffs) ? joinNames(otherStaffs, '，') : ''),
  },
  { name: '操作人:', source: ({ wbgroup, inTime }) => `${nameOf(wbgroup?.staff)} ${second(inTime)}` },
]

type Row = AnyField<'text' | 'textarea' | 'select', keyof DispatchForm>

export const titleField: Row = { type: 'text', label: '标题', prop: 'name', required: true, placeholder: '标题' }

export const remarkField: Row = {
  type: 'textarea',
  label: '备注',
  prop: 'remark',
  placeholder: '请输入',
  options: { maxlength: 1000 },
}

export function projectField(init: APICall<ProjectSearch, Projects>): Row {
  return {
    type: 'select',
    label: '项目名称',
    prop: 'project',
    valueRender: (project: DispatchForm['project']) => project && (project.mergename || project.str),
    options: {
      ...namedList('请选择项目', injectAPIData(init, { __type: 'project' })),
      listItemNote: 'client.str',
      enableClearButton: true,
      resultFormatter: (project: ProjectChoice) => ({ ...toReference(project), oldName: project.oldName }),
    },
  }
}

export function receiversField(): Row {
  const dataSource = wholeList(question(getTeamsInfo, servingStaffById), { ahead: true })
  const options = several(staffList(servingStaffById, { title: '请选择接收人员', dataSource }))
  return { type: 'select', label: '接收人员', prop: 'receiveStaffs', required: true, options }
}
