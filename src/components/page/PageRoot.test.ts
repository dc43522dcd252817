import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import PageRoot from './PageRoot.vue'

const app = vi.hoisted(() => ({ isFullscreen: false }))
vi.mock('@/mixins/fullscreenMode', () => ({ fullscreenMode: () => app }))
vi.mock('@/platform/shell', async (original) => {
  const page = {}
  return { ...(await original<object>()), tryUsePage: () => page, onBackPress: () => {} }
})

test.each([
  { given: undefined, app: false, shown: false },
  { given: undefined, app: true, shown: true },
  { given: false, app: true, shown: false },
  { given: true, app: false, shown: true },
])('fullscreen $given in an app with $app', ({ given, app: isFullscreen, shown }) => {
  app.isFullscreen = isFullscreen
  const root = mount(PageRoot, { props: { fullscreen: given }, attrs: { class: 'dark' }, slots: { default: '<p />' } })
  expect(root.classes().includes('is-fullscreen')).toBe(shown)
  expect(root.classes()).toContain('dark')
  expect(root.element.firstElementChild?.className).toBe(shown ? 'component-statusBar' : '')
})

test('the page and what is in it ask by the same dialog', async () => {
  let askInRow: ReturnType<typeof usePageDialogs>['ask']
  const Row = defineComponent(() => {
    askInRow = usePageDialogs().ask
    return () => null
  })
  let ask: typeof askInRow
  const page = mount(
    defineComponent(() => {
      ask = usePageDialogs().ask
      return () => h(PageRoot, () => h(Row))
    }),
  )
  const first = askInRow!('确定要删除吗？')
  const second = ask!('确定要提交吗？')
  expect(await first).toBe(false)
  await flushPromises()
  expect(document.querySelector('h2')?.textContent).toBe('确定要提交吗？')
  document.querySelector<HTMLElement>('.confirm')!.click()
  expect(await second).toBe(true)
  page.unmount()
})
