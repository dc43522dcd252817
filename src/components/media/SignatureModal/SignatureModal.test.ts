import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { getPersistedState } from '@/utils/helpers/persistedState'
import type { Stroke } from '../VSignCustom/strokes'
import type { SignContext } from '../VSignCustom/VSignCustom.vue'
import SignatureModal from './SignatureModal.vue'
import { areaOf, SignatureModalPersistedKey } from './signature'

/** Stands in for the drawing surface, which needs a real engine. */
const surface = vi.hoisted(() => ({
  strokes: [] as Stroke[],
  exportImage: async () => '',
  becomeReady: () => {},
}))
vi.mock('../VSignCustom/VSignCustom.vue', () => ({
  default: {
    emits: ['init'],
    setup(_: unknown, { emit }: { emit(name: 'init', context: SignContext): void }) {
      const setLineData = (strokes: Stroke[]) => {
        surface.strokes = strokes
      }
      surface.becomeReady = () =>
        emit('init', {
          clear: () => setLineData([]),
          revoke: () => {},
          getLineData: () => surface.strokes,
          setLineData,
          canvasToTempFilePath: () => surface.exportImage(),
        })
      return () => null
    },
  },
}))

vi.mock('@/platform/files', () => ({
  readAsDataURL: async (path: string) => `data:${path}`,
  freeTempPath: () => {},
}))

const stroke = (...points: [x: number, y: number][]): Stroke => ({ coordinates: points.map(([x, y]) => ({ x, y })) })
const lines = [stroke([10, 20], [110, 70]), stroke([50, 30])]
const cancelled = { status: { confirm: false, cancel: true }, state: {} }

enableAutoUnmount(afterEach)
beforeEach(() => {
  localStorage.clear()
  document.body.innerHTML = ''
  surface.strokes = []
  surface.exportImage = async () => 'ink'
})

async function open(minimumLines?: number) {
  const modal = mount(SignatureModal, { props: { minimumLines } }).vm
  const answers: unknown[] = []
  return {
    answers,
    async confirm(options?: Parameters<typeof modal.confirm>[0]) {
      void modal.confirm(options).then((answer) => answers.push(answer))
      await flushPromises()
      // The paper is there from the first opening on.
      surface.becomeReady()
      surface.becomeReady = () => {}
    },
  }
}

/** Strokes are kept in the next turn. */
async function settle(): Promise<void> {
  await flushPromises()
  await new Promise((resolve) => setTimeout(resolve))
}

async function press(text: string): Promise<void> {
  const buttons = [...document.querySelectorAll('button')]
  buttons.find((button) => button.textContent?.trim() === text)!.click()
  await settle()
}

test.each([
  { name: 'in pixels of the image', strokes: lines, pos: { x: 30, y: 60 }, size: { width: 300, height: 150 } },
  {
    name: 'without what lies outside',
    strokes: [stroke([-4, 5], [20, 5])],
    pos: { x: 0, y: 15 },
    size: { width: 60, height: 0 },
  },
  { name: 'of nothing', strokes: [], pos: { x: 0, y: 0 }, size: { width: 0, height: 0 } },
])('the area is the box around all strokes, $name', ({ strokes, pos, size }) => {
  expect(areaOf(strokes, 3)).toEqual({ pos, size })
})

test('a signature with too few strokes or without an image is not taken', async () => {
  const { answers, confirm } = await open(3)
  await confirm({ lineData: lines })
  expect(surface.strokes).toEqual(lines)
  await press('下一步')
  expect(document.body.textContent).toContain('请至少画 3 笔')

  surface.strokes = [...lines, stroke([1, 1])]
  const exportImage = surface.exportImage
  surface.exportImage = () => Promise.reject()
  await press('下一步')
  expect(document.body.textContent).toContain('获取签字内容失败')
  expect(answers).toEqual([])

  surface.exportImage = exportImage
  await press('下一步')
  const state = expect.objectContaining({
    imageDataURL: 'data:ink',
    lineData: surface.strokes,
  })
  expect(answers).toEqual([{ status: { confirm: true, cancel: false }, state }])
})

test('an image that is ready after the user has left changes nothing', async () => {
  const { answers, confirm } = await open()
  let finishExport = (_path: string) => {}
  surface.exportImage = () =>
    new Promise((resolve) => {
      finishExport = resolve
    })
  await confirm({ lineData: lines, updateGlobalLineData: true })
  await press('下一步')
  await confirm()
  expect(answers).toEqual([cancelled])

  finishExport('late')
  await settle()
  expect(answers).toEqual([cancelled])
  expect(getPersistedState(SignatureModalPersistedKey).state).toEqual({})
})

test.each([
  { isTaken: false, strokes: lines },
  { isTaken: true, strokes: [] },
])('a signature that was left while it was written is on the next sheet unless taken: $isTaken', async (turn) => {
  const { confirm } = await open()
  let end = (_isTaken: boolean) => {}
  const write = vi.fn(() => new Promise<boolean>((resolve) => (end = resolve)))
  await confirm({ write })
  surface.strokes = lines
  await press('下一步')
  await press('下一步')
  expect(write).toHaveBeenCalledTimes(1)
  await press('取消')
  end(turn.isTaken)
  await settle()
  await confirm({ write })
  expect(surface.strokes).toEqual(turn.strokes)
})

test('kept strokes come back as a copy, beside what owners keep with them', async () => {
  getPersistedState<{ staff: string }>(SignatureModalPersistedKey, { noDelay: true }).state.staff = '7'
  const { confirm } = await open()
  await confirm({ useGlobalLineData: true })
  expect(surface.strokes).toEqual([])

  await confirm({ lineData: lines, updateGlobalLineData: true })
  await press('下一步')
  expect(getPersistedState(SignatureModalPersistedKey).state).toEqual({ staff: '7', lineData: lines })

  await confirm({ useGlobalLineData: true })
  expect(surface.strokes).toEqual(lines)
  await press('重签')
  expect(surface.strokes).toEqual([])
})
