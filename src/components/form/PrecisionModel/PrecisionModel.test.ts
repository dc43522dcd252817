/*
 * Types into an input bound through `PrecisionModel` and compares the text on the screen with the
 * number that the owner holds. `mountField` links the three: the input reports to `update`, the
 * number goes up to `model`, and the resulting text comes back down. The cases cover typed,
 * emptied, preset and limited numbers.
 */
import { mount } from '@vue/test-utils'
import { describe, expect, test } from 'vitest'
import { defineComponent, h, ref } from 'vue'
import InputCustom from '../InputCustom/InputCustom.vue'
import PrecisionModel from './PrecisionModel.vue'
import type { PrecisionSettings } from './precisionText'

function mountField(settings: PrecisionSettings, initial: number | null = null, limit = Infinity) {
  const model = ref<number | null | undefined>(initial)
  const owner = mount(
    defineComponent(
      () => () =>
        h(
          PrecisionModel,
          {
            ...settings,
            model: model.value,
            'onUpdate:model': (value) => {
              // Null and 0 pass by the limit. `Math.min(null, limit)` would make a 0 of null and
              // hide the difference that `zeroIshIsNull` makes.
              model.value = value && Math.min(value, limit)
            },
          },
          {
            default: ({ modelValue, update }: { modelValue: string; update(value: unknown): void }) =>
              h(InputCustom, { value: modelValue, onInput: update }),
          },
        ),
    ),
  )
  const input = owner.get('input')
  /** Letter by letter, as a keyboard does. */
  async function type(text: string) {
    // Each letter joins what the field shows by then, not what was typed before. A letter that was
    // cut or refused is therefore gone when the next one comes.
    for (const letter of text) await input.setValue(input.element.value + letter)
  }
  const state = () => [input.element.value, model.value]
  return { model, input, type, state }
}

describe('typed text becomes a number', () => {
  // Only the state after the last letter is compared. "-3" with `positiveOnly` loses its sign at
  // the first letter and goes on as "3". "12.3007" stays at "12.30" from the fifth letter on,
  // since both further digits are cut.
  test.each<[typed: string, settings: PrecisionSettings, text: string, model: number | null]>([
    ['12.345', { length: 2 }, '12.34', 12.34],
    ['12.30', { length: 2 }, '12.30', 12.3],
    ['12.', { length: 2 }, '12.', 12],
    ['.5', { length: 2 }, '0.5', 0.5],
    ['007', { length: 2 }, '7', 7],
    ['0.29', { length: 2 }, '0.29', 0.29],
    ['-3.999', { length: 2 }, '-3.99', -3.99],
    ['-0.5', { length: 2 }, '-0.5', -0.5],
    ['-0.05', { length: 2 }, '-0.05', -0.05],
    ['-.5', { length: 2 }, '-0.5', -0.5],
    ['12a', { length: 2 }, '12', 12],
    ['-', { length: 2 }, '-', 0],
    ['.', { length: 2, zeroIshIsNull: true }, '.', null],
    ['0', { length: 2, zeroIshIsNull: true }, '0', 0],
    ['1.5', {}, '1.', 1],
    ['12.3007', { length: 2 }, '12.30', 12.3],
    ['1。5', { length: 1 }, '1.5', 1.5],
    ['-3', { positiveOnly: true }, '3', 3],
  ])('%s with %o', async (typed, settings, text, model) => {
    const field = mountField(settings)
    await field.type(typed)
    expect(field.state()).toEqual([text, model])
  })

  test.each([
    [{}, 0],
    [{ zeroIshIsNull: true }, null],
  ])('an emptied text with %o is %s', async (settings, expected) => {
    // Beginning with 8 makes both results a change. With the usual null, the second case would
    // pass without any update.
    const field = mountField(settings, 8)
    await field.input.setValue('')
    expect(field.state()).toEqual(['', expected])
  })
})

test('a number of the owner is shown as it is', async () => {
  const field = mountField({ length: 1 }, 1.25)
  // `length` cuts only what is typed: 1.25 keeps its second decimal although one is allowed.
  expect(field.state()).toEqual(['1.25', 1.25])
  field.model.value = 8.755
  await field.input.trigger('focus')
  expect(field.state()).toEqual(['8.755', 8.755])
})

test('a limit set by the owner holds on the screen too', async () => {
  const field = mountField({ length: 1 }, null, 20)
  // "2" passes, "25" is lowered to 20, and the last letter makes "201", lowered to 20 again. That
  // last time the model does not change, so the text must be set without a change to react to.
  await field.type('251')
  expect(field.state()).toEqual(['20', 20])
})
