/*
 * Checks that a text field shows what its owner binds rather than what was typed, and reports a
 * composed word only once it is finished. The first cases run against both components through
 * `mountOwned`, whose owner notes each text in `heard` and moves `bound` only when `accepts`
 * agrees. The later ones mount `InputCustom` without an owner and read its emitted events.
 */
import { mount } from '@vue/test-utils'
import { describe, expect, test } from 'vitest'
import { defineComponent, h, ref } from 'vue'
import TextareaCustom from '../TextareaCustom.vue'
import InputCustom from './InputCustom.vue'

/** An owner that takes over only what `accepts` allows. */
function mountOwned(Input: typeof InputCustom | typeof TextareaCustom, accepts: (text: string) => boolean) {
  const bound = ref<string | null>('电梯')
  const heard: unknown[] = []
  const owner = mount(
    defineComponent(
      () => () =>
        h(Input as typeof InputCustom, {
          value: bound.value,
          onInput(event) {
            heard.push(event.detail.value)
            if (accepts(event.detail.value)) bound.value = event.detail.value
          },
        }),
    ),
  )
  const input = owner.get<HTMLInputElement>('input, textarea')
  return { bound, heard, input }
}

describe.each([
  ['InputCustom', InputCustom],
  ['TextareaCustom', TextareaCustom],
])('%s', (_name, Input) => {
  test('writes back what the owner refuses, again and again', async () => {
    const { bound, heard, input } = mountOwned(Input, (text) => text.length < 4)
    // The limit admits three letters, so the fourth is refused twice. At the second refusal
    // `bound` has not changed since the first, and the old text must return all the same.
    for (const typed of ['电梯一', '电梯一号', '电梯一号']) await input.setValue(typed)
    expect(heard).toEqual(['电梯一', '电梯一号', '电梯一号'])
    expect([bound.value, input.element.value]).toEqual(['电梯一', '电梯一'])

    // Null has to show as an empty text, not as the word "null". The awaited focus only gives the
    // field time to render.
    bound.value = null
    await input.trigger('focus')
    expect(input.element.value).toBe('')
  })

  // Safari tells nothing of a word that ends because the field loses its focus.
  test.each(['compositionend', 'blur'])('reports Chinese text when it has been put together, by %s', async (end) => {
    const { heard, input } = mountOwned(Input, () => true)
    input.element.value = '电梯jing'
    input.element.dispatchEvent(new InputEvent('input', { isComposing: true }))
    // A render at this point must not put the bound "电梯" over the unfinished word.
    await input.trigger('focus')
    expect([input.element.value, heard]).toEqual(['电梯jing', []])

    input.element.value = '电梯井'
    await input.trigger(end)
    // The word has been reported by now, so one more blur must not report it again.
    await input.trigger('blur')
    expect(heard).toEqual(['电梯井'])
  })
})

test('an enter that only ends a word confirms nothing', async () => {
  const input = mount(InputCustom)
  // The second one is Safari's.
  for (const end of [{ isComposing: true }, { keyCode: 229 }]) {
    await input.get('input').trigger('keydown', { key: 'Enter', ...end })
  }
  expect(input.emitted('confirm')).toBeUndefined()
  // The same key without either mark does confirm, so the silence above is not that of a field
  // deaf to Enter.
  await input.get('input').trigger('keydown', { key: 'Enter', keyCode: 13 })
  expect(input.emitted('confirm')).toHaveLength(1)
})

test('an input that nobody binds keeps what is typed', async () => {
  const input = mount(InputCustom).get<HTMLInputElement>('input')
  await input.setValue('井道')
  expect(input.element.value).toBe('井道')
})

test.each([
  ['digit', '1。5', '1.5'],
  ['digit', '12,300.5', '12300.5'],
  ['text', '好。', '好。'],
] as const)('an input of the type %s takes %s as %s', async (type, typed, taken) => {
  const input = mount(InputCustom, { props: { type } })
  await input.get('input').setValue(typed)
  expect(input.emitted('update:modelValue')).toEqual([[taken]])
})
