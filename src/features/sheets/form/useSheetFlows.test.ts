import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope, shallowRef } from 'vue'
import { mockAPI } from '@/api/derivedCalls'
import type { SheetCalls, SheetFlows } from '@/api/storage/sheet'
import { useSheetFlows } from './useSheetFlows'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const wang = { id: 'wang', str: '王建国' }

/** A flow has the name of the only line. That of "slow" takes its time. */
function open(line: string) {
  const goodsCodeList = shallowRef<object[]>([{ line }])
  const config = vi.fn(
    mockAPI<{ goodsCodeList: readonly object[] }, SheetFlows>(async (status, { data }) => {
      const type = Object(data?.goodsCodeList[0]).line
      if (type === 'slow') await new Promise((resolve) => setTimeout(resolve, 5000))
      status.success = true
      return { approval: { currentState: { type } } }
    }),
  )
  const calls = config as unknown as SheetCalls['config']
  const steering = () => ({ goodsCodeList: goodsCodeList.value })
  const flows = effectScope().run(() => useSheetFlows(calls, steering))!
  const change = (next: string) => {
    goodsCodeList.value = [{ line: next, isChanged: true }]
  }
  return { flows, change, config }
}

test.each([
  ['chosen before a change goes', 'before', 'common', null],
  ['chosen after it stays', 'after', 'common', wang],
  ['goes when a rule takes over', 'after', 'condition', undefined],
])('the first approver %s', async (_name, chosen, type, expected) => {
  const { flows, change } = open('common')
  await vi.advanceTimersByTimeAsync(0)
  if (chosen === 'before') flows.choose(wang)
  change(type)
  if (chosen === 'after') flows.choose(wang)
  await vi.advanceTimersByTimeAsync(300)
  expect(flows.approver).toEqual(expected)
})

test('a choice that went with a change is missed once, unless a rule is in force or somebody is chosen again', async () => {
  const { flows, change } = open('common')
  await vi.advanceTimersByTimeAsync(0)
  expect(flows.lacksChoice()).toBe(false)
  for (const isChosenAgain of [true, false]) {
    flows.choose(wang)
    for (const type of ['condition', 'common']) {
      expect(flows.lacksChoice()).toBe(false)
      change(type)
      await vi.advanceTimersByTimeAsync(300)
    }
    if (isChosenAgain) flows.choose(wang)
    expect([flows.lacksChoice(), flows.lacksChoice()]).toEqual([!isChosenAgain, false])
  }
})

test('a tap right after a change knows the flows that belong to it, and asks nothing else', async () => {
  const { flows, change, config } = open('common')
  await vi.advanceTimersByTimeAsync(0)
  flows.choose(wang)
  change('condition')
  expect(await flows.makeSure()).toBe(true)
  expect(flows.approver).toBeUndefined()
  const { length } = config.mock.calls
  await vi.advanceTimersByTimeAsync(10_000)
  expect(await flows.makeSure()).toBe(true)
  expect(config).toHaveBeenCalledTimes(length)
})

test('a slow answer for earlier lines changes nothing', async () => {
  const { flows, change } = open('slow')
  await vi.advanceTimersByTimeAsync(100)
  change('common')
  await vi.advanceTimersByTimeAsync(10_000)
  expect(flows.approval?.currentState?.type).toBe('common')
})
