import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { defineComponent, h, nextTick, reactive } from 'vue'
import { checkPermissions } from '@/api/common'
import { pageKey } from '@/platform/shell/hooks'
import { setToken } from '@/utils/helpers/callContext'
import { type PermissionMap, permissionFlags } from './permissionFlags'

vi.mock('@/api/common', () => ({ checkPermissions: vi.fn() }))

enableAutoUnmount(afterEach)

type Result = Awaited<ReturnType<typeof checkPermissions>>
/** Nothing stands for a refusal, "lost" for a call that the server never answered. */
type Answer = Record<string, boolean> | undefined | 'lost'
const answers: ((answer: Answer) => Promise<unknown>)[] = []

let users = 0
beforeEach(() => {
  setToken(`user ${++users}`)
  answers.length = 0
  vi.mocked(checkPermissions).mockReset()
  vi.mocked(checkPermissions).mockImplementation(
    () =>
      new Promise((resolve) => {
        answers.push((answer) => {
          const raw = [{ errMsg: answer === 'lost' ? 'request:fail undefined' : 'request:ok' }]
          resolve({ status: { success: answer instanceof Object }, response: { data: answer }, raw } as Result)
          return flushPromises()
        })
      }),
  )
})

/** A component that shows its flags. */
const Button = defineComponent({
  props: { map: { type: Object, required: true } },
  setup(props) {
    const permissions = permissionFlags(props.map as PermissionMap)
    return () => h('i', JSON.stringify(permissions))
  },
})

function mountPage(map: PermissionMap | undefined, components: PermissionMap[]) {
  const inside = reactive([...components])
  const page = mount(
    {
      setup() {
        const permissions = map ? permissionFlags(map) : {}
        return () => [h('b', JSON.stringify(permissions)), inside.map((own, key) => h(Button, { map: own, key }))]
      },
    },
    { global: { provide: { [pageKey]: {} } } },
  )
  const shown = () => page.findAll('b, i').map((element) => JSON.parse(element.text()))
  return { page, inside, shown }
}

test('a page and its components ask once for each key, and again when a component joins', async () => {
  const { inside, shown } = mountPage({ add: '/add', edit: '/edit' }, [{ addButton: '/add' }, { del: '/del' }])
  await nextTick()
  expect(vi.mocked(checkPermissions).mock.calls).toEqual([[['/add', '/edit', '/del'], false]])
  expect(shown()).toEqual([{}, {}, {}])

  await answers[0]!({ '/add': true, '/del': false })
  expect(shown()).toEqual([{ add: true, edit: false }, { addButton: true }, { del: false }])

  inside.push({ cancel: '/cancel' })
  await flushPromises()
  expect(vi.mocked(checkPermissions).mock.lastCall?.[0]).toEqual(['/add', '/edit', '/del', '/cancel'])
  expect(shown()[3]).toEqual({})

  inside.splice(1)
  await flushPromises()
  expect(checkPermissions).toHaveBeenCalledTimes(2)
  await answers[1]!({ '/add': false, '/cancel': true })
  expect(shown()).toEqual([{ add: false, edit: false }, { addButton: false }])
})

test.each([
  ['the older answer comes last', [1, 0], [{ add: true }, { del: true }]],
  ['the newer answer fails', [0], [{ add: false }, {}]],
])('two requests at once, %s', async (_name, order, expected) => {
  const { inside, shown } = mountPage({ add: '/add' }, [])
  await flushPromises()
  inside.push({ del: '/del' })
  await flushPromises()

  const replies: Answer[] = [{ '/add': false }, { '/add': true, '/del': true }]
  for (const request of order) await answers[request]!(replies[request])
  if (order.length === 1) await answers[1]!(undefined)
  expect(shown()).toEqual(expected)
})

test('a lost question is asked again, without a word, as long as the page is there', async () => {
  const { page, shown } = mountPage({ add: '/add' }, [])
  await nextTick()
  await answers[0]!('lost')
  dispatchEvent(new Event('online'))
  await flushPromises()
  expect(vi.mocked(checkPermissions).mock.lastCall).toEqual([['/add'], false])
  await answers[1]!({ '/add': true })
  expect(shown()).toEqual([{ add: true }])

  page.unmount()
  const closed = mountPage({ add: '/add' }, [])
  await nextTick()
  await answers[2]!('lost')
  closed.page.unmount()
  dispatchEvent(new Event('online'))
  await flushPromises()
  expect(checkPermissions).toHaveBeenCalledTimes(3)
})

test('a page begins with what the server has said before, and follows what it says now; another user begins anew', async () => {
  mountPage({ add: '/add' }, [])
  await nextTick()
  await answers[0]!({ '/add': true })
  const { shown } = mountPage({ create: '/add', del: '/del' }, [])
  expect(shown()).toEqual([{ create: true }])
  await nextTick()
  await answers[1]!({ '/add': false, '/del': true })
  expect(shown()).toEqual([{ create: false, del: true }])

  setToken('another user')
  expect(mountPage({ add: '/add' }, []).shown()).toEqual([{}])
})

test('sections are asked for together in a page that has no keys of its own', async () => {
  const { shown } = mountPage(undefined, [{ add: '/add' }, { del: '/del' }])
  await nextTick()
  expect(vi.mocked(checkPermissions).mock.lastCall?.[0]).toEqual(['/add', '/del'])
  await answers[0]!({ '/add': true })
  expect(shown()).toEqual([{}, { add: true }, { del: false }])
})

test('outside of pages, a component knows nothing and asks nothing', async () => {
  const button = mount(Button, { props: { map: { add: '/add' } } })
  await flushPromises()
  expect(button.text()).toBe('{}')
  expect(checkPermissions).not.toHaveBeenCalled()
})
