import { config, enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, onTestFinished, test, vi } from 'vitest'
import { h, ref } from 'vue'
import { type APICall, type APIResult, setToken } from '@/api/createAPI'
import { doubts } from '@/api/doubts'
import { beginWrite } from '@/api/writes'
import { useDeletion } from '@/mixins/useDeletion'
import { usePageDialogs } from '@/mixins/usePageDialogs'
import { useRecord } from '@/mixins/useRecord'
import { useSave } from '@/mixins/useSave'
import { pickImages } from '@/platform/camera'
import { shown } from '@/platform/feedback'
import { closePage, open, relaunch } from '@/platform/shell'
import { pageKey } from '@/platform/shell/hooks'
import { type StackedPage, topPage } from '@/platform/shell/stack'
import { showLoading } from '@/utils/helpers/common'
import { replacePage } from '@/utils/helpers/openPage'
import ImageList from '../media/ImageList/ImageList.vue'
import '../dialog/FormModal/FormModalBody.vue'
import PageRoot from './PageRoot.vue'

vi.mock('@/platform/camera', () => ({ pickImages: vi.fn(async () => ({ tempFilePaths: ['blob:photo'] })) }))
enableAutoUnmount(afterEach)
afterEach(() => doubts.clear())

/** A page above the home page, whose script is the given function. */
function mountPage<Own>(script: () => Own, content = (): unknown => null) {
  relaunch({ url: '/pages/index/index/index' })
  open({ url: '/pages/basic/plot/form' })
  return mountOn(topPage()!, script, content)
}

function mountOn<Own>(page: StackedPage, script: () => Own, content = (): unknown => null) {
  let own!: Own
  function setup() {
    own = script()
    return () => h(PageRoot, content)
  }
  mount({ setup }, { attachTo: document.body, global: { provide: { [pageKey]: page } } })
  return { page, own, replies: vi.spyOn(page.channel, 'emit') }
}

/** A call that is answered when the test wants. */
function createCall<Answer>() {
  let resolve: (result: APIResult<Answer>) => void
  const sent: unknown[] = []
  function call(data?: unknown) {
    sent.push(data && JSON.parse(JSON.stringify(data)))
    return new Promise<APIResult<Answer>>((given) => (resolve = given))
  }
  async function answer(success: boolean, data?: Answer) {
    resolve({ status: { success }, response: { data }, raw: [{ errMsg: 'request:ok' }] } as APIResult<Answer>)
    await flushPromises()
  }
  return { call, sent, answer }
}

/** An upload that masks the page. */
function createUpload() {
  const upload = createCall<string>()
  const store: APICall<never, string> = (_data, _files, { onLoading } = {}) => {
    onLoading?.(showLoading({ title: '加载中', mask: true }))
    return upload.call()
  }
  return { ...upload, store }
}

async function press(name: string): Promise<void> {
  const named = (button: Element) => (button.getAttribute('aria-label') ?? button.textContent)?.trim() === name
  const button = await vi.waitUntil(() => [...document.querySelectorAll('button')].find(named))
  button.click()
  await flushPromises()
}

test('a save checks, asks, writes once, and ends the page only after a success', async () => {
  const server = createCall()
  let name = ''
  const { page, own, replies } = mountPage(() =>
    useSave(server.call, { check: () => !name && '请填写名称', ask: '确定要提交吗？' }),
  )
  await own()
  expect(shown.toast?.text).toBe('请填写名称')
  name = '甲'
  void own()
  await press('取消')
  expect(server.sent).toHaveLength(0)

  for (const success of [false, true]) {
    void own()
    await flushPromises()
    await press('确认')
    await own()
    await server.answer(success)
    expect(page.isClosed).toBe(success)
  }
  expect(server.sent).toHaveLength(2)
  expect(replies.mock.calls).toEqual([['submitted']])
})

const failed = (errMsg: string) => ({ status: { success: false }, response: {}, raw: [{ errMsg }] })
const [refused, unanswered] = [failed('request:ok'), failed('request:fail timeout')]
const added = { status: { success: true }, response: {}, raw: [{ errMsg: 'request:ok' }] }

test.each([
  { adds: true, tries: [refused, refused], asked: [false, false] },
  { adds: true, tries: [unanswered, unanswered, refused], asked: [false, false, true], offline: 1 },
  { adds: true, tries: [unanswered, refused, added, refused], asked: [false, true, false, false] },
  { adds: false, tries: [unanswered, unanswered], asked: [false, false] },
])(
  'a save that adds ($adds) asks before it may add a second time: $asked',
  async ({ adds, tries, asked, offline = 0 }) => {
    const results = [...tries]
    const write = vi.fn(async () => results.shift() as unknown as APIResult<unknown>)
    const { own: save } = mountPage(() => useSave(write, { adds, done() {} }))
    const questions: boolean[] = []
    for (const [turn] of tries.entries()) {
      vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(turn >= offline)
      const saving = save()
      await flushPromises()
      questions.push(write.mock.calls.length === questions.length)
      if (questions.at(-1)) await press('仍要提交')
      await saving
    }
    expect(questions).toEqual(asked)
    expect(write).toHaveBeenCalledTimes(tries.length)
  },
)

test('after a lost answer the next form asks, too, and the next dialog', async () => {
  const write = vi.fn(async () => unanswered as unknown as APIResult<unknown>)
  const openForm = () => mountPage(() => useSave(write, { adds: true, done() {} })).own
  await openForm()()
  void openForm()()
  await press('取消')
  const { own: dialogs } = mountPage(usePageDialogs)
  for (const _ of [1, 2]) {
    void dialogs.confirm({ title: '新增作废原因', adds: true, write })
    await press('确认')
    await press('取消')
  }
  expect(write).toHaveBeenCalledTimes(2)
})

test.each([
  { outcome: 'arrives', sent: [['/stored.jpg']] },
  { outcome: 'fails', sent: [] },
  { outcome: 'arrives after the user has left', sent: [] },
])('a save waits for a photo that $outcome', async ({ outcome, sent }) => {
  const [server, upload] = [createCall(), createCall<string>()]
  const photos = ref<unknown[]>([])
  const list = ref<{ uploadImage(): Promise<void> }>()
  const { page, own: save } = mountPage(
    () => useSave(() => server.call(photos.value)),
    () =>
      h(ImageList, {
        ref: list,
        modelValue: photos.value,
        'onUpdate:modelValue': (next) => (photos.value = next),
        uploadOptions: { api: upload.call },
      }),
  )
  await list.value!.uploadImage()
  void save()
  await flushPromises()
  if (outcome.endsWith('left')) closePage(page)
  await upload.answer(outcome !== 'fails', '/stored.jpg')
  expect(server.sent).toEqual(sent)
  expect(shown.loading).toBeUndefined()
  if (outcome === 'fails') expect(shown.toast?.text).toContain('上传失败')
})

test('a note keeps its text and photos through a failed write and a message above it', async () => {
  const [server, upload] = [createCall<string>(), createCall<string>()]
  const { own: dialogs } = mountPage(usePageDialogs)
  const asked = dialogs.note({ upload: upload.call, write: server.call })
  await press('添加图片')
  const text = document.querySelector('textarea')!
  text.value = '录错了'
  text.dispatchEvent(new Event('input'))
  await press('确认')
  expect(server.sent).toEqual([])
  await upload.answer(true, '/stored.jpg')
  await press('确认')
  await server.answer(false)

  void dialogs.hint({ title: '请稍后再试' })
  await press('关闭')
  await press('确认')
  await server.answer(true, 'voided')
  const note = { content: '录错了', imageList: ['/stored.jpg'] }
  expect(server.sent).toEqual([note, note])
  expect(await asked).toMatchObject({ status: { confirm: true }, response: { data: 'voided' } })
})

test('a photo of a cancelled dialog holds up no save and is not in the next dialog', async () => {
  const [server, upload] = [createCall(), createUpload()]
  config.global.stubs = { transition: false }
  onTestFinished(() => {
    config.global.stubs = { transition: true }
  })
  const { own } = mountPage(() => ({ dialogs: usePageDialogs(), save: useSave(server.call) }))
  void own.dialogs.note({ upload: upload.store })
  await press('添加图片')
  const hideOther = showLoading({ title: '正在提交' })
  await press('取消')
  await vi.waitUntil(() => !document.querySelector('.alert-modal'))
  expect(shown.loading).toBeDefined()
  hideOther()
  expect(shown.loading).toBeUndefined()
  void own.save()
  await flushPromises()
  expect(server.sent).toHaveLength(1)

  const second = own.dialogs.note({ upload: upload.call })
  await flushPromises()
  await upload.answer(true, '/stored.jpg')
  await press('确认')
  expect((await second).state).toEqual({ content: '', imageList: [] })
})

test.each([
  { left: 'the dialog that waits for it', names: ['确认', '取消'], url: undefined },
  { left: 'the page', names: [], url: '/pages/basic/plot/index' },
])('a photo that is still being made smaller when the user leaves $left masks nothing', async ({ names, url }) => {
  const upload = createUpload()
  const { own: dialogs } = mountPage(usePageDialogs)
  let finish = (_picked: { tempFilePaths: string[] }) => {}
  vi.mocked(pickImages).mockImplementationOnce(({ onChosen } = {}) => {
    onChosen?.(1)
    return new Promise((resolve) => (finish = resolve))
  })
  void dialogs.note({ upload: upload.store, write: createCall().call })
  await press('添加图片')
  for (const name of names) await press(name)
  if (url) open({ url })
  finish({ tempFilePaths: ['blob:photo'] })
  await flushPromises()
  expect(upload.sent).toHaveLength(1)
  expect(shown.loading).toBeUndefined()
})

test('a dialog that was left comes back with what was entered when its write fails, and only then', async () => {
  const server = createCall()
  const { own: dialogs } = mountPage(usePageDialogs)
  const ended = vi.fn()
  const fill = async () => {
    void dialogs.prompt({ title: '请输入原因', state: { value: '' }, write: server.call }).then(ended)
    const input = await vi.waitUntil(() => document.querySelector('input'))
    input.value = '录错了'
    input.dispatchEvent(new Event('input'))
    await press('确认')
    await press('取消')
  }
  const isOpen = () => Boolean(document.querySelector('[aria-label=请输入原因]')?.checkVisibility())
  await fill()
  expect([isOpen(), ended.mock.calls.length]).toEqual([false, 0])
  void dialogs.hint({ title: '说明' })
  await flushPromises()
  await server.answer(false)
  expect(isOpen()).toBe(false)
  await press('关闭')
  expect(isOpen()).toBe(true)
  await press('确认')
  await press('取消')
  await server.answer(true)
  expect([isOpen(), ended.mock.calls.length]).toEqual([false, 1])
  expect(server.sent).toEqual([{ value: '录错了' }, { value: '录错了' }])
})

test('two dialogs that were left come back one after the other', async () => {
  const servers = [createCall(), createCall()]
  const { own: dialogs } = mountPage(usePageDialogs)
  const ended = vi.fn()
  const titles = ['第一个', '第二个']
  for (const [place, title] of titles.entries()) {
    void dialogs.confirm({ title, write: servers[place]!.call }).then(ended)
    await press('确认')
    await press('取消')
  }
  void dialogs.hint({ title: '说明' })
  for (const server of servers) await server.answer(false)
  await press('关闭')
  for (const title of titles) {
    expect(document.querySelector('[role=dialog]')?.getAttribute('aria-label')).toBe(title)
    await press('取消')
  }
  expect(ended).toHaveBeenCalledTimes(2)
})

test('a dialog that was left while it waited for a photo comes back with it, also on a page that was left', async () => {
  const [server, upload] = [createCall(), createCall<string>()]
  const { page, own: dialogs } = mountPage(usePageDialogs)
  void dialogs.note({ title: '备注', upload: upload.call, write: server.call })
  await press('添加图片')
  await press('确认')
  await press('取消')
  const isOpen = () => Boolean(document.querySelector('[aria-label=备注]')?.checkVisibility())
  expect(isOpen()).toBe(false)
  const other = dialogs.note({
    title: '其它',
    upload: createCall<string>().call,
    buttonConfig: { confirm: { text: '好' } },
  })
  await press('好')
  expect((await other).state).toEqual({ content: '', imageList: [] })
  closePage(page, 'backbutton')
  expect(shown.toast?.text).toBe('尚未提交，再次打开可继续')
  await upload.answer(true, '/stored.jpg')
  expect([isOpen(), server.sent]).toEqual([false, []])
  open({ url: page.url })
  await flushPromises()
  await press('确认')
  expect(server.sent).toEqual([{ content: '', imageList: ['/stored.jpg'] }])
})

test('a photo that was on its way comes back with its dialog, though the same was written without it since', async () => {
  const [server, upload] = [createCall(), createCall<string>()]
  const { own: dialogs } = mountPage(usePageDialogs)
  const ask = () => dialogs.note({ title: '备注', line: 1, upload: upload.call, write: server.call })
  void ask()
  await press('添加图片')
  await press('确认')
  await press('取消')
  void ask()
  await press('确认')
  await server.answer(true)
  await upload.answer(true, '/stored.jpg')
  await press('确认')
  expect(server.sent).toEqual([
    { content: '', imageList: [] },
    { content: '', imageList: ['/stored.jpg'] },
  ])
})

test.each([
  { user: 'the same', adds: false, lines: [1, 1], isRefused: true },
  { user: 'the next', adds: false, lines: [1, 1], isRefused: false },
  { user: 'the same', adds: false, lines: [1, 2], isRefused: false },
  { user: 'the same', adds: true, lines: [], isRefused: false },
  { user: 'the same', adds: true, lines: [1, 1], isRefused: true },
])(
  'while a dialog is written, another of $user user about $lines, adds: $adds, is refused: $isRefused',
  async ({ user, adds, lines, isRefused }) => {
    setToken('the same')
    const [first, second] = [createCall(), createCall()]
    const { own: dialogs } = mountPage(usePageDialogs)
    const ended = vi.fn()
    const ask = (server: typeof first) =>
      dialogs.confirm({ title: '确定要作废吗？', line: lines.shift(), adds, write: server.call })
    void ask(first).then(ended)
    await press('确认')
    await press('取消')
    setToken(user)
    const isOpen = () => Boolean(document.querySelector('[aria-label="确定要作废吗？"]')?.checkVisibility())
    void ask(second)
    await flushPromises()
    expect([isOpen(), shown]).toMatchObject(isRefused ? [false, { toast: { text: '正在提交，请稍候' } }] : [true, {}])
    if (!isRefused) {
      await press('确认')
      await second.answer(true)
    }
    expect(second.sent).toHaveLength(isRefused ? 0 : 1)
    await first.answer(false)
    expect([isOpen(), ended.mock.calls.length]).toEqual([true, 0])
  },
)

const goBack = (page: StackedPage) => closePage(page, 'backbutton')
test.each([
  { outcome: false, isKept: true, leave: goBack },
  { outcome: false, isKept: true, leave: (page: StackedPage) => replacePage(page, 'pages/user/announce/index') },
  { outcome: true, isKept: false, leave: goBack },
])('a form that was left during a write that ends with $outcome is opened as it was: $isKept', async (turn) => {
  const server = createCall()
  const { page, own: save, replies } = mountPage(() => useSave(server.call))
  const address = { url: page.url }
  void save()
  await flushPromises()
  turn.leave(page)
  expect([page.isClosed, replies.mock.calls.length]).toEqual([true, 0])
  await server.answer(turn.outcome)
  open(address)
  expect(topPage() === page).toBe(turn.isKept)
  // Without a write on its way nothing is kept.
  closePage(topPage()!, 'backbutton')
  open(address)
  expect(topPage()).not.toBe(page)
})

type Server = ReturnType<typeof createCall>
const addsAtOnce = async () => added as unknown as APIResult<unknown>
test.each([
  { awaited: 'write', saveBy: (call: Server['call']) => useSave(call) },
  {
    awaited: 'check',
    saveBy: (call: Server['call']) => useSave(addsAtOnce, { check: async () => !(await call()).status.success }),
  },
])(
  'a form that is opened again before its $awaited is answered is masked, for what were typed now would go with it',
  async ({ saveBy }) => {
    const server = createCall()
    const masked = () => server.call().finally(showLoading({ mask: true }))
    const { page, own: save } = mountPage(() => saveBy(masked))
    for (const outcome of [false, true]) {
      void save()
      await flushPromises()
      closePage(page, 'backbutton')
      await flushPromises()
      expect(shown.loading).toBeUndefined()
      open({ url: page.url })
      await flushPromises()
      expect([topPage() === page, shown.loading?.mask]).toEqual([true, true])
      open({ url: '/pages/user/announce/index' })
      await flushPromises()
      expect(shown.loading).toBeUndefined()
      closePage(topPage()!, 'backbutton')
      await flushPromises()
      expect(shown.loading?.mask).toBe(true)
      await server.answer(outcome)
      expect([page.isClosed, shown.loading]).toEqual([outcome, undefined])
    }
  },
)

test.each([true, false])(
  'of two dialogs on a page that was left, one is written first: %s, and the refused one is found again',
  async (isFirst) => {
    const calls = [createCall(), createCall()]
    const { page, own: dialogs } = mountPage(usePageDialogs)
    for (const [line, { call }] of calls.entries()) {
      void dialogs.confirm({ title: '备注', line, write: call })
      await press('确认')
      await press('取消')
    }
    closePage(page, 'backbutton')
    if (isFirst) calls.reverse()
    await calls[0]!.answer(false)
    await calls[1]!.answer(true)
    open({ url: page.url })
    await flushPromises()
    expect([topPage() === page, document.querySelector('[aria-label="备注"]')?.checkVisibility()]).toEqual([true, true])
  },
)

test('a form that was submitted is not called unsent for a note that was left while it waited for a photo', async () => {
  const { page, own } = mountPage(() => ({
    dialogs: usePageDialogs(),
    save: useSave(addsAtOnce, { done: () => replacePage(topPage()!, 'pages/user/announce/index') }),
  }))
  void own.dialogs.note({ title: '备注', upload: createCall<string>().call })
  await press('添加图片')
  await press('确认')
  await press('取消')
  shown.toast = undefined
  await own.save()
  expect([page.isGone, shown.toast]).toEqual([true, undefined])
})

test('a form that was left, refused and submitted again leaves no mask behind', async () => {
  const server = createCall()
  const { page, own: save } = mountPage(() => useSave(server.call))
  for (const isLeft of [true, false]) {
    void save()
    await flushPromises()
    if (isLeft) {
      closePage(page, 'backbutton')
      open({ url: page.url })
      await flushPromises()
    }
    await server.answer(false)
  }
  showLoading()()
  expect(shown.loading).toBeUndefined()
})

test('a form that takes the place of a page is found as it was left, if it is opened about the same', async () => {
  const server = createCall()
  const resubmit = (lines: string[]) => {
    open({ url: '/pages/storage/offersheet/info' })
    replacePage(topPage()!, 'pages/storage/offersheet/form', {}, [
      { name: 'initializeWithInitialData', data: { goodsCodeList: lines } as never },
    ])
  }
  relaunch({ url: '/pages/index/index/index' })
  resubmit(['光幕'])
  const page = topPage()!
  const { own: save } = mountOn(page, () => useSave(server.call))
  void save()
  await flushPromises()
  closePage(page, 'backbutton')
  await server.answer(false)
  resubmit(['钢丝绳'])
  expect(topPage()).not.toBe(page)
  resubmit(['光幕'])
  expect(topPage()).toBe(page)
})

test('a page that was left during a failed write asks for its record when it is opened again', async () => {
  const [server, info] = [createCall(), createCall<object>()]
  const { page, own } = mountPage(() => ({ save: useSave(server.call), record: useRecord(info.call) }))
  await info.answer(true, { status: 'open' })
  void own.save()
  await flushPromises()
  const noteEnd = beginWrite()
  closePage(page, 'backbutton')
  noteEnd(true)
  void own.record.look()
  await info.answer(true, { status: 'voided' })
  await server.answer(false)
  expect(own.record.state).toBe('done')

  open({ url: page.url })
  await flushPromises()
  await info.answer(true, { status: 'voided' })
  expect(own.record).toMatchObject({ state: 'done', data: { status: 'voided' } })
})

test.each([false, true])('a failed deletion keeps the page; closeOnFailure: %s', async (closeOnFailure) => {
  const server = createCall()
  const look = async () =>
    ({ ...added, response: { data: { id: '1' } }, raw: [{ errMsg: 'request:ok' }] }) as unknown as APIResult<unknown>
  const { page, own: remove } = mountPage(() => useDeletion('确定要删除吗？', server.call, { look, closeOnFailure }))
  const ended = vi.fn()
  void remove().then(ended)
  await press('确认')
  await server.answer(false)
  expect([page.isClosed, ended.mock.calls.length]).toEqual([false, closeOnFailure ? 1 : 0])
})

test('a page that a failed load has closed asks nothing any more', async () => {
  const server = createCall()
  const { page, own: dialogs } = mountPage(() => {
    useRecord(server.call, undefined, { onFailure: 'close' })
    return usePageDialogs()
  })
  await server.answer(false)
  expect(page.isClosed).toBe(true)
  expect(await dialogs.ask('确定？')).toBe(false)
  expect(await dialogs.pickDate({}, 5)).toMatchObject({ status: { cancel: true }, state: 5 })
})

test('a record that nothing is left of offers a retry when it follows in vain, and heals', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const days = ['2026-05-01', '2026-05-02']
  const { call, sent, answer } = createCall<object>()
  const { own: record } = mountPage(() => useRecord(call, () => ({ date: days[0] })))
  await answer(true, { count: 1 })
  // Midnight
  days.shift()
  open({ url: '/pages/basic/plot/info' })
  beginWrite()()
  closePage(topPage()!)
  await flushPromises()
  await answer(false)
  expect(record).toMatchObject({ state: 'failed', data: undefined })
  await vi.advanceTimersByTimeAsync(2000)
  await answer(true, { count: 2 })
  expect(record).toMatchObject({ state: 'done', data: { count: 2 } })
  expect(sent).toHaveLength(3)
})
