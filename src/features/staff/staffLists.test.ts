/*
 * Checks what the staff and department lists ask of the API and what they make of its answers. The
 * filter rows go through `convert2Request`, first untouched and then with a choice. The lists are
 * driven by hand through `dataSource`, `arrange` and `resultFormatter`, as a dialog would use
 * them. The tests share one mocked `getTeamsInfo`, so no request leaves them.
 */
import { expect, test, vi } from 'vitest'
import { getTeamsInfo } from '@/api/common'
import { arrivalOf } from '@/api/untilAnswered'
import { several } from '@/components/dialog/pickLists'
import { defaultValueOf } from '@/components/form/FormItems/fields'
import { convert2Request } from '@/utils/helpers/convert2Request'
import { getValue } from '@/utils/helpers/value'
import { elevatorTypeFilter, plotFilter, positionFilter } from '../elevators/fields'
import { departmentFilter, departmentList, servingStaffById, staffFilter, staffList, withMobile } from './staffLists'

// Vitest lifts this above the imports, so `staffLists` gets the mocks as well.
vi.mock('@/api/common', () => ({ getList: vi.fn(), getTeamsInfo: vi.fn() }))

const items = [
  departmentFilter(),
  staffFilter('负责人员', 'clientgroup.staff'),
  plotFilter,
  positionFilter,
  elevatorTypeFilter,
]

test('nothing chosen asks for all records, never for those in an empty list', () => {
  const untouched = Object.fromEntries(items.map((item) => [item.prop, defaultValueOf(item)]))
  // These two come after the spread and so win over the defaults. An empty array must turn into
  // null, or the request would ask for records of no department at all.
  const request = convert2Request({ ...untouched, clientTeam: [], 'info.position': '' }, items)
  expect(JSON.parse(JSON.stringify(request))).toEqual({
    clientTeam: null,
    clientgroup: { staff: null },
    plot: null,
    info: { type: {} },
  })
})

test('what was chosen is sent by its ids', () => {
  const one = { id: '7', str: '客梯' }
  // Dotted props end up nested: `clientgroup.staff` becomes `{ clientgroup: { staff: ['7'] } }`.
  // The plot is a single object instead of an array, and is sent whole.
  const chosen = Object.fromEntries(items.map(({ prop }) => [prop, [one]]))
  expect(convert2Request({ ...chosen, plot: one, 'info.position': '1幢' }, items)).toEqual({
    clientTeam: ['7'],
    clientgroup: { staff: ['7'] },
    plot: one,
    info: { position: '1幢', type: { id: ['7'] } },
  })
})

test('a list that comes whole is asked for until there is an answer, and then no more', async () => {
  const raw = [{ errMsg: 'request:ok' }]
  const ask = vi.mocked(getTeamsInfo)
  // The first question fails and later ones succeed, so the list has to ask twice.
  ask.mockResolvedValueOnce({ status: { success: false }, response: {}, raw } as never)
  ask.mockResolvedValue({ status: { success: true }, response: { data: { list: [{ id: '1' }] } }, raw } as never)
  const people = staffList().dataSource as object[]
  expect(ask).not.toHaveBeenCalled()
  // The items run in order: the first arrival is the failure, the second brings the list, and the
  // third finds nothing left to wait for. The array itself is filled in place, which is why
  // `people` can be compared afterwards.
  expect([await arrivalOf(people), await arrivalOf(people), arrivalOf(people)]).toEqual([false, true, undefined])
  expect(people).toEqual([{ id: '1' }])
  expect(ask).toHaveBeenCalledTimes(2)
})

test('each department stands under the way to the one above it', () => {
  const department = (id: string, fid: string | number, ...mergeName: string[]) => ({ id, fid, name: id, mergeName })
  // The child comes before its parent on purpose. A heading is the child's own path without its
  // last name, so it doesn't depend on the parent having been seen. The numeric `fid` 0 must match
  // the top group's id '0'.
  const data = [
    department('一组', 'b', '总部', '一部', '一组'),
    department('总部', 0, '总部'),
    department('一部', 'a', '总部', '一部'),
  ]
  expect(departmentList().arrange!(data)).toMatchObject([
    { mergeName: ['顶级部门'], children: [{ id: '总部' }] },
    { mergeName: ['总部', '一部'], children: [{ id: '一组' }] },
    { mergeName: ['总部'], children: [{ id: '一部' }] },
  ])
})

test('a paged list asks with its page, offers nobody who is left out and answers each pick alike', async () => {
  const [me, li] = [{ id: 'me' }, { id: 'li', name: '李明', mobile: '139' }]
  const list = several(staffList(servingStaffById, { paged: true, without: () => ['me'], value: withMobile }))
  await (list.dataSource as typeof getTeamsInfo)({ _page: 2 })
  expect(getTeamsInfo).toHaveBeenLastCalledWith({
    _page: 2,
    filter: { _scope: 'all' },
    staffStatus: ['62cf76611dbdbe28ff160a22'],
  })
  // Department a holds nobody but `me` and c has no staff, so both go. Department b stays with
  // `li`.
  const departments = [{ id: 'a', staff: [me] }, { id: 'b', staff: [me, li] }, { id: 'c' }]
  expect(list.arrange!(departments)).toEqual([{ id: 'b', staff: [li] }])
  expect(getValue([li] as never, list.resultFormatter)).toEqual([{ id: 'li', str: '李明', mobile: '139' }])
})
