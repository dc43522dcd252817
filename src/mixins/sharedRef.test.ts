import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { defineComponent, h, ref } from 'vue'
import { sharedRef } from './sharedRef'

interface ExampleDialog {
  ask(): string
}
declare module './sharedRef' {
  interface SharedRefs {
    exampleDialog: ExampleDialog
  }
}

const Row = defineComponent({
  setup: () => ({ dialog: sharedRef({ injectRef: 'exampleDialog' }) }),
  render: () => null,
})

test('a component uses the dialog of its page as soon as the page has drawn it', async () => {
  const Dialog = { setup: () => ({ ask: () => '确定要提交吗？' }), render: () => null }
  const drawn = ref(false)
  const page = mount(
    defineComponent(() => {
      sharedRef({ provideRef: 'exampleDialog' })
      return () => [h(Row), drawn.value && h(Dialog, { ref: 'exampleDialog' })]
    }),
  )
  const row = page.findComponent(Row).vm
  expect(row.dialog).toBeNull()
  drawn.value = true
  await page.vm.$nextTick()
  expect(row.dialog?.ask()).toBe('确定要提交吗？')
})

test('without a lender there is no dialog', () => {
  expect(mount(Row).vm.dialog).toBeNull()
})
