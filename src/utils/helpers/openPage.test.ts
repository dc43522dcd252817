import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { defineComponent, ref } from 'vue'
import type { PagePath } from '@/config/pages'
import { closePage, openPages, relaunch, usePage } from '@/platform/shell'
import PageStack from '@/platform/shell/PageStack.vue'
import { defineNavigationEvents, hookNavigationEvents } from './navigationEvents'
import { openPage, type PageQuery, replacePage } from './openPage'

let isBroken = false
/** Every page shows what its opener has sent. */
const Listening = defineComponent(() => {
  const heard = ref<unknown[]>([])
  const $page = usePage()
  const events = { initialize: (data: unknown) => heard.value.push(data) }
  hookNavigationEvents($page, defineNavigationEvents({ events }, { $page }))
  return () => {
    if (isBroken && heard.value.length) throw new Error('fault')
    return JSON.stringify(heard.value)
  }
})
vi.mock('@/platform/shell/pageFiles', async (original) => ({ ...(await original()), loadPage: async () => Listening }))

const anyPage = (path: PagePath) => path
const [home, form, info, about] = [
  anyPage('pages/index/index/index'),
  anyPage('pages/basic/plot/form'),
  anyPage('pages/basic/plot/info'),
  anyPage('pages/system/about/index'),
]
const routes = () => openPages().map(({ route }) => route)
const top = () => openPages().at(-1)!

beforeEach(() => {
  isBroken = false
  relaunch({ url: `/${home}` })
})

test.each<[PageQuery | undefined, object]>([
  [undefined, {}],
  [
    { id: 12, tab: undefined, plot: null, all: false },
    { id: '12', all: 'false' },
  ],
  [{ name: '一&二=3+4 %2B#?' }, { name: '一&二=3+4 %2B#?' }],
  [{ actionData: { id: 'a"b' } }, { actionData: '{"id":"a\\"b"}' }],
])('a page opens with the query %j', (query, received) => {
  openPage(form, query)
  expect([top().route, top().query]).toEqual([form, received])
})

test('a covered page is replaced where it stands, and only once', () => {
  openPage(form)
  const page = top()
  openPage(about)
  replacePage(page, info)
  expect([routes(), page.isClosed]).toEqual([[home, info, about], true])
  replacePage(page, form)
  expect(routes()).toEqual([home, info, about])
})

test('a page opens another while it is open, covered or not, and none afterwards', () => {
  openPage(form)
  const from = top()
  openPage(about, {}, { from })
  openPage(info, {}, { from })
  closePage(from)
  openPage(form, {}, { from })
  expect(routes()).toEqual([home, about, info])
})

test('a page that takes the place of another receives its events', async () => {
  const stack = mount(PageStack)
  const emits = [{ name: 'initialize', data: () => ({ project: '一期' }) }, { name: 'unheard' }, { name: 'initialize' }]
  replacePage(top(), form, { id: 1 }, emits)
  await flushPromises()
  expect([stack.get('main').text(), top().query.id]).toEqual(['[{"project":"一期"},null]', '1'])
  stack.unmount()
})

test.each(['opened', 'put in place'])(
  'a page that was %s throws alone, and its retry hears the opener anew',
  async (way) => {
    const logged = vi.fn()
    vi.stubGlobal('reportError', logged)
    const stack = mount(PageStack)
    const shown = () => stack.findAll('main').map((page) => page.text())
    isBroken = true
    const emits = [{ name: 'initialize', data: '一期' }]
    openPage(form, {}, { emits })
    if (way !== 'opened') replacePage(top(), info, {}, emits)
    await flushPromises()
    expect(shown()).toEqual(['[]', '内容显示出错重试'])
    expect(logged).toHaveBeenCalledOnce()

    isBroken = false
    await stack.get('main button').trigger('click')
    await flushPromises()
    expect(shown()).toEqual(['[]', '["一期"]'])
    stack.unmount()
  },
)

/** Never run: `npm run types` fails when one of these mistakes compiles. */
export function mistakes(): void {
  const misspelt = { id: '1', tap: 'all' }
  // @ts-expect-error a field that the page doesn't have
  openPage('pages/basic/plot/info', { id: '1', tap: 'all' })
  // @ts-expect-error the same in a variable
  openPage('pages/basic/plot/info', misspelt)
  // @ts-expect-error a field that the page needs is missing
  openPage('pages/basic/plot/info')
  // @ts-expect-error a value that the page doesn't know
  openPage('pages/basic/plot/form', { action: 'new' })
  // @ts-expect-error a reply that the page doesn't give
  openPage('pages/basic/plot/info', { id: '1' }, { events: { removed() {} } })
  // @ts-expect-error a page that declares nothing takes no query
  openPage('pages/system/about/index', { id: '1' })
  // @ts-expect-error nor does it reply
  openPage('pages/system/about/index', {}, { events: { deleted() {} } })
  // @ts-expect-error an event that the page doesn't hear
  openPage('pages/basic/elevator/index', {}, { emits: [{ name: 'initialized', data: {} }] })
  // @ts-expect-error a payload that it doesn't take
  openPage('pages/basic/elevator/index', {}, { emits: [{ name: 'initialize', data: { setData: 1 } }] })

  const page = usePage<{ query: { id: string }; replies: 'deleted' | { select: number } }>()
  // @ts-expect-error the page reads a field that it hasn't declared
  page.query.orderId
  // @ts-expect-error or gives such a reply
  page.reply('removed')
  // @ts-expect-error or leaves out its payload
  page.reply('select')
  // @ts-expect-error a replacing page is checked too
  replacePage(page, 'pages/basic/plot/info', misspelt)
  page.reply('deleted')
  page.reply('select', 1)
}
