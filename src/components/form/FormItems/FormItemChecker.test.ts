/*
 * Checks how a checker finds the choices that belong to a value and what it answers to taps and to
 * its exposed methods. Values may be bare ids or records, but the answers are records from
 * `items`.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import FormItemChecker from './FormItemChecker.vue'

/**
 * Both "" and 0 are falsy yet are real ids, so a choice must not be taken for missing because of
 * its id.
 */
const states = [
  { id: '', str: '全部' },
  { id: 0, str: '待处理' },
  { id: 1, str: '处理中' },
]

/**
 * Feeds each answer back in as the new value, as `v-model` would. The handler uses `checker`
 * before it is assigned, which works as long as nothing is answered during mounting.
 */
function mountChecker(modelValue: unknown, multiple = false) {
  const checker = mount(FormItemChecker, {
    props: {
      items: states,
      valueRender: 'str',
      multiple,
      modelValue,
      'onUpdate:modelValue': (value: unknown) => checker.setProps({ modelValue: value }),
    },
  })
  const checked = () => checker.findAll('[aria-checked=true]').map((choice) => choice.text())
  const tap = (index: number) => checker.findAll('button')[index]!.trigger('click')
  const answers = () => (checker.emitted('update:modelValue') ?? []).map(([value]) => value)
  return { checker, checked, tap, answers }
}

test.each<[modelValue: unknown, multiple: boolean, texts: string[]]>([
  [null, false, []],
  ['', false, ['全部']],
  [0, false, ['待处理']],
  ['0', false, ['待处理']],
  [{ id: 1 }, false, ['处理中']],
  [undefined, true, []],
  [['1', { id: '' }], true, ['全部', '处理中']],
])('the value %o marks its choices', (modelValue, multiple, texts) => {
  const { checked, answers } = mountChecker(modelValue, multiple)
  // The empty list of answers shows that mounting doesn't rewrite the value, even where "0" stands
  // for the id 0.
  expect([checked(), answers()]).toEqual([texts, []])
})

test('a single choice answers the record and is not emptied by a second tap', async () => {
  const { checker, checked, tap, answers } = mountChecker('')
  await tap(1)
  await tap(1)
  expect(answers()).toEqual([states[1]])
  // With the first item gone the choice moves from index 1 to 0 and stays marked, so it isn't
  // remembered by position.
  await checker.setProps({ items: states.slice(1) })
  expect(checked()).toEqual(['待处理'])
})

// From [1], tapping 0 puts that record in front, and tapping 2 takes the old choice out. The calls
// after that run without waiting for a render, yet each builds on the one before. The unknown id
// "missing" gives no answer.
test('several choices are answered in the order of the table', async () => {
  const { checker, tap, answers } = mountChecker([1], true)
  await tap(0)
  await tap(2)
  checker.vm.checkAll()
  checker.vm.uncheck('')
  checker.vm.check('missing')
  checker.vm.uncheckAll()
  expect(answers()).toEqual([[states[0], states[2]], [states[0]], states, states.slice(1), []])
})
