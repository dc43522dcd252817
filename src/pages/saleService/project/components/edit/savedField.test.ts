import { expect, test } from 'vitest'
import type { ProjectField, SavedField } from '@/api/saleService/projectCalls'
import { withSavedField } from './savedField'

const project = { id: '1', name: '旧名', remark: '备注', gps: { lat: 30 }, linkClient: [{ id: 'old' }] }

test.each<[ProjectField, SavedField | undefined, object]>([
  ['name', { name: '新名', oldName: ['旧名'], remark: '别的' }, { name: '新名', oldName: ['旧名'] }],
  ['address', { address: '江南大道' }, { address: '江南大道', gps: undefined }],
  ['client', { client: { id: 'old' } }, { client: { id: 'old' }, linkClient: undefined }],
  ['linkClient', [{ id: 'new' }], { linkClient: [{ id: 'new' }] }],
  ['linkClient', undefined, { linkClient: undefined }],
])('saving %s takes what belongs to it from %o', (field, reply, changes) => {
  expect(withSavedField(project, field, reply)).toEqual({ ...project, ...changes })
})
