/*
 * Runs the control without drawing it, inside an effect scope that plays its page. `open` answers
 * with a promise that is settled by a pick, by leaving, by a newer call or by the end of the
 * scope. Promises are flushed after opening, because the control becomes visible a tick later and
 * ignores its events until then.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { type EffectScope, effectScope } from 'vue'
import { shown } from '@/platform/feedback'
import { type OpenableResult, openable } from './openable'

function makePicker(load?: Parameters<typeof openable>[0]) {
  const owner = effectScope()
  const picker = owner.run(() => openable(load))!
  return { owner, picker }
}
type Picker = ReturnType<typeof makePicker>['picker']

/**
 * `left` is complete without a choice: the back key isn't counted as cancelling.
 */
const [chosen, left, cancelled] = [
  { complete: true, confirm: true, cancel: false },
  { complete: true, confirm: false, cancel: false },
  { complete: false, confirm: false, cancel: true },
]

test.each<{ way: string; end: (picker: Picker, owner: EffectScope) => void; status: OpenableResult['status'] }>([
  { way: 'a choice', end: (picker) => picker.pick('new'), status: chosen },
  { way: 'the back key', end: (picker) => picker.leave('back'), status: left },
  { way: 'the overlay', end: (picker) => picker.leave('overlay'), status: cancelled },
  { way: 'a newer call', end: (picker) => void picker.open({}), status: cancelled },
  { way: 'the end of its page', end: (_picker, owner) => owner.stop(), status: cancelled },
])('$way answers once', async ({ end, status }) => {
  const { picker, owner } = makePicker()
  const answered = vi.fn()
  void picker.open({ modelValue: 'old' }).then(answered)
  await flushPromises()
  end(picker, owner)
  // A late event, as from a control that reports its closing twice. The control is hidden by now,
  // also in the case of the newer call, which isn't shown before the next tick.
  picker.leave('overlay')
  await flushPromises()
  // A pick alone replaces the value. A newer call ends the old one before it sets its own value,
  // so 'old' is still what the old one gets.
  expect(answered.mock.calls).toEqual([[{ status, state: status.confirm ? 'new' : 'old' }]])
})

test('of calls in one turn the last one gets the control', async () => {
  const { picker } = makePicker()
  // Each call runs up to its first wait before the next begins, so '1' and '2' are cancelled with
  // their own values. The third stays open and is not awaited.
  const calls = ['1', '2', '3'].map((modelValue) => picker.open({ modelValue }))
  expect(await calls[0]).toEqual({ status: cancelled, state: '1' })
  expect(await calls[1]).toEqual({ status: cancelled, state: '2' })
  await flushPromises()
  expect([picker.visible.value, picker.modelValue.value]).toEqual([true, '3'])
})

test('a control that is taken over closes first, and what it tells then is no answer', async () => {
  const { picker } = makePicker()
  void picker.open({})
  await flushPromises()
  const answered = vi.fn()
  void picker.open({}).then(answered)
  expect(picker.visible.value).toBe(false)
  // Belongs to the closing of the first call. Were it taken for an answer, the second call would
  // be cancelled before it's shown.
  picker.leave('overlay')
  await flushPromises()
  expect(picker.visible.value).toBe(true)
  expect(answered).not.toHaveBeenCalled()
})

test('a control that could not be loaded answers with cancel and loads with the next call', async () => {
  const control = { render: () => null }
  const load = vi.fn().mockRejectedValueOnce(new Error('no network')).mockResolvedValue({ default: control })
  const { picker } = makePicker(load)
  expect((await picker.open({})).status).toEqual(cancelled)
  expect(shown.toast?.text).toBe('加载失败，请检查网络')
  for (const _call of [1, 2]) {
    void picker.open({})
    await flushPromises()
    expect([picker.visible.value, picker.control.value]).toEqual([true, control])
  }
  // Three calls, two loads: the failed one is repeated, and its successor is kept for the third
  // call.
  expect(load).toHaveBeenCalledTimes(2)
})
