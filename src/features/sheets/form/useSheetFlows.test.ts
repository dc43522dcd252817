import { flushPromises } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { mockAPI } from '@/api/derivedCalls'
import type { SheetFlows } from '@/api/storage/sheet'
import { useSheetFlows } from './useSheetFlows'

const wang = { id: 'wang', str: '王建国' }

function answer(type: string, success = true) {
  const call = mockAPI<undefined, SheetFlows>((status) => {
    status.success = success
    return { approval: { currentState: { type } } }
  })
  return () => call()
}

test.each([
  ['chosen before the last change goes', 'before', 'common', true, null],
  ['chosen while the answer was on its way stays', 'after', 'common', true, wang],
  ['goes when a rule takes over', 'after', 'condition', true, null],
  ['stays when no flows arrive', 'before', 'common', false, wang],
])('the first approver %s', async (_name, chosen, type, success, expected) => {
  const flows = useSheetFlows()
  if (chosen === 'before') flows.choose(wang)
  flows.outdate()
  flows.follow(answer(type, success))
  if (chosen === 'after') flows.choose(wang)
  await flushPromises()
  expect(flows.formState).toEqual(expected)
})

test('a slow answer for earlier lines changes nothing', async () => {
  const flows = useSheetFlows()
  const slow = answer('common')
  flows.follow(() => new Promise((resolve) => setTimeout(resolve)).then(() => slow()))
  flows.follow(answer('condition'))
  await new Promise((resolve) => setTimeout(resolve, 10))
  expect(flows.approval?.currentState?.type).toBe('condition')
})
