import type { TeamChoice } from '@/api/common'
import { injectAPIData } from '@/api/derivedCalls'
import { type ContractChoice, initContracts, type StoredFile } from '@/api/kitBox/projectTransfer'
import type { ListModalSettings } from '@/components/dialog/ListModal/settings'
import { optionList, several, wholeList } from '@/components/dialog/pickLists'
import { fullName } from '@/components/media/FileList/attachment'
import { departmentList, departmentsInSight } from '@/features/staff/staffLists'
import { day, nameOf } from '@/utils/formats'

export function receivingDepartmentList(): ListModalSettings {
  return {
    ...departmentList(wholeList(departmentsInSight, { ahead: true })),
    title: '请选负责部门',
    searchable: false,
    resultFormatter: ({ id, name, fid, mergeName = [] }: TeamChoice) => ({ id, name, fid, str: mergeName.join('-') }),
  }
}

/** The files of a project's contracts, each under its contract. They are picked as the server has listed them. */
export function contractFileList(project: string): ListModalSettings {
  return several({
    ...optionList('请选择合同文件', injectAPIData(initContracts, { __type: 'contractList', project })),
    searchable: true,
    listItemChildren: 'files',
    listItemText: (row: ContractChoice & StoredFile, isFile: boolean) =>
      isFile ? fullName(row) : `${nameOf(row.type)}(日期：${day(row.signTime)})`,
    // A contract without files has nothing to pick.
    listItemDisabled: (_row: object, isFile: boolean) => !isFile,
  })
}
