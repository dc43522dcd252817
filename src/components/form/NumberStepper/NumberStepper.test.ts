/*
 * Taps one of the stepper's three buttons and compares the number then shown, or the calls and
 * events that came of it. `tap` mounts a new stepper for each case and waits for pending promises,
 * since an interceptor may answer later.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import NumberStepper from './NumberStepper.vue'

type Props = InstanceType<typeof NumberStepper>['$props']
const buttons = { minus: 0, number: 1, plus: 2 }

async function tap(button: keyof typeof buttons, props: Props) {
  const stepper = mount(NumberStepper, { props })
  await stepper.findAll('button')[buttons[button]]!.trigger('click')
  await flushPromises()
  return stepper
}

/**
 * Stands in for a user who enters `value` after a tap on the number.
 */
const typing = (value: string): Props => ({ allowDirectlyChange: true, handleDirectlyChange: () => ({ value }) })

// A hook's answer is held to the limits too: 7 becomes 5 under a maximum of 5. Rounding spares a
// bound, so 2 steps up towards 3 and stops at 2.55, while an entered 2.25 becomes 2.3. Text that
// is no number, or no answer at all, ends at the minimum here instead of keeping the 4.
test.each<[keyof typeof buttons, Props, string]>([
  ['plus', { modelValue: 2.5, precision: 1 }, '3'],
  ['minus', { modelValue: 2.5, precision: 1 }, '2'],
  ['minus', { modelValue: 3 }, '2'],
  ['plus', { modelValue: 0.3, step: 0.1, precision: 1 }, '0.4'],
  ['plus', { modelValue: 2, maximum: 2.55 }, '2.55'],
  ['plus', { maximum: 0 }, '0'],
  ['plus', { maximum: 5, valueChangeInterceptor: async () => ({ value: 7 }) }, '5'],
  ['plus', { modelValue: 1, valueChangeInterceptor: async () => ({ cancel: true }) }, '1'],
  ['number', { ...typing('2.25'), precision: 1 }, '2.3'],
  ['number', { ...typing('多少'), modelValue: 4, minimum: 0 }, '0'],
  ['number', { ...typing('9'), modelValue: 4, allowDirectlyChange: false }, '4'],
  ['number', { modelValue: 4, minimum: 1, allowDirectlyChange: true }, '1'],
])('%s with %o shows %s', async (button, props, shown) => {
  expect((await tap(button, props)).text()).toBe(shown)
})

test('the interceptor is asked also at a limit, where nothing is emitted', async () => {
  const valueChangeInterceptor = vi.fn()
  const stepper = await tap('minus', { minimum: 0, valueChangeInterceptor })
  // One step below 0 would be -1, which the minimum brings back to 0, so both numbers are equal.
  expect(valueChangeInterceptor).toHaveBeenCalledWith(0, 0)
  expect(stepper.emitted('update:modelValue')).toBeUndefined()
})
