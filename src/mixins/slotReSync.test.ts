import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { defineComponent, ref } from 'vue'
import { slotReSync } from './slotReSync'

test('a component that asks for it while drawing is drawn once more per change', async () => {
  const draw = vi.fn()
  const text = ref('')
  const settle = () => new Promise((resolve) => setTimeout(resolve))
  mount(
    defineComponent(() => {
      const reSync = slotReSync()
      return () => {
        draw(text.value)
        reSync()
        reSync()
        return text.value
      }
    }),
  )
  await settle()
  expect(draw).toHaveBeenCalledTimes(2)
  text.value = '新内容'
  await settle()
  expect(draw).toHaveBeenCalledTimes(4)
})
