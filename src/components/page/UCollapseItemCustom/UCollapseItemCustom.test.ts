import { mount } from '@vue/test-utils'
import { Collapse } from 'vant/es'
import { beforeEach, describe, expect, test, vi } from 'vitest'
import { warn } from '@/utils/log'
import UCollapseItemCustom from './UCollapseItemCustom.vue'

vi.mock('@/utils/log', () => ({ warn: vi.fn() }))
beforeEach(() => {
  vi.mocked(warn).mockClear()
})

type Name = string | number

function mountGroup(modelValue: Name | Name[], accordion = false) {
  const group = mount(
    {
      components: { Collapse, UCollapseItemCustom },
      props: ['modelValue', 'accordion'],
      emits: ['update:modelValue'],
      template: `
        <Collapse :model-value="modelValue" :accordion="accordion" @update:model-value="$emit('update:modelValue', $event)">
          <UCollapseItemCustom v-for="name in [1, '2', 3]" :key="name" :name="name" :title="name" :disabled="name === 3" />
        </Collapse>`,
    },
    {
      props: {
        modelValue,
        accordion,
        'onUpdate:modelValue': (value: unknown) => group.setProps({ modelValue: value }),
      },
    },
  )
  const titles = () => group.findAll('[aria-expanded]')
  const open = () => titles().flatMap((title) => (title.attributes('aria-expanded') === 'true' ? title.text() : []))
  const tap = (name: number) => titles()[name - 1]!.trigger('click')
  return { group, open, tap }
}

describe('in a group', () => {
  test('names are the same as number and as text', async () => {
    const { group, open, tap } = mountGroup(['1', 2])
    expect(open()).toEqual(['1', '2'])

    await tap(1)
    expect(open()).toEqual(['2'])
    await tap(1)
    expect(group.props('modelValue')).toEqual([2, 1])
  })

  test('of which one is open at a time', async () => {
    const { open, tap } = mountGroup('1', true)
    expect(open()).toEqual(['1'])
    await tap(2)
    expect(open()).toEqual(['2'])
    await tap(2)
    expect(open()).toEqual([])
  })

  test('a disabled item ignores taps', async () => {
    const { open, tap } = mountGroup([])
    await tap(3)
    expect(open()).toEqual([])
  })

  test.each([
    { value: '1', accordion: false },
    { value: ['1'], accordion: true },
  ])('everything stays closed with $value when accordion is $accordion', ({ value, accordion }) => {
    const { open } = mountGroup(value, accordion)
    expect(open()).toEqual([])
    expect(warn).toHaveBeenCalled()
  })
})

describe('detached', () => {
  function mountItem(props: { externalExpanded?: boolean; 'onUpdate:externalExpanded'?(isOpen: boolean): void }) {
    const item = mount(UCollapseItemCustom, {
      props: { detached: true, title: '申请物料', ...props },
      slots: { default: '钢丝绳' },
    })
    const title = item.get('[aria-expanded]')
    return { item, title, isOpen: () => title.attributes('aria-expanded') === 'true' }
  }

  test('it follows its owner and tells only what a tap changes', async () => {
    const update = vi.fn()
    const { item, title, isOpen } = mountItem({ externalExpanded: true, 'onUpdate:externalExpanded': update })
    expect(isOpen()).toBe(true)

    await title.trigger('click')
    expect(update.mock.calls).toEqual([[false]])
    await item.setProps({ externalExpanded: false })
    expect(isOpen()).toBe(false)
    await item.setProps({ externalExpanded: true })
    expect(isOpen()).toBe(true)
    expect(update).toHaveBeenCalledTimes(1)
  })

  test('it folds on its own, and makes its body when it first opens', async () => {
    const { item, title, isOpen } = mountItem({})
    expect(item.text()).toBe('申请物料')
    await title.trigger('click')
    expect([isOpen(), item.text()]).toEqual([true, '申请物料钢丝绳'])
  })

  test('the line under the title comes early and goes late', async () => {
    vi.useFakeTimers()
    const { title } = mountItem({})
    const hasLineAfter = async (time: number) => {
      await vi.advanceTimersByTimeAsync(time)
      return title.classes('lined')
    }
    await title.trigger('click')
    expect([await hasLineAfter(9), await hasLineAfter(1)]).toEqual([false, true])
    await title.trigger('click')
    expect([await hasLineAfter(289), await hasLineAfter(1)]).toEqual([true, false])
    vi.useRealTimers()
  })
})
