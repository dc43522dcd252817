/*
 * Mounts the dialog with a faked position and a faked server answer, then drives it through
 * `selectLocation` and clicks in the document. The promise of a call that opens the dialog settles
 * only once the dialog is confirmed, so these tests keep it, flush, click and await it last. The
 * position mock, the last toast and the document body are shared by the tests and reset before
 * each one.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { GeolocationAnswer } from '@/api/common'
import { mockAPI } from '@/api/derivedCalls'
import { shown } from '@/platform/feedback'
import { getPosition } from '@/platform/position'
import LocationModal from './LocationModal.vue'

// Vitest hoists this above the imports, so the dialog gets the fake too.
vi.mock('@/platform/position', () => ({ getPosition: vi.fn() }))
enableAutoUnmount(afterEach)

const here = { lat: 30.25, lng: 120.17, type: 'autonavi' } as const
const cancelled = { confirm: false, cancel: true }

// The reset drops a rejection or a pending promise set by the test before, and only then is the
// usual position put back.
beforeEach(() => {
  document.body.innerHTML = ''
  shown.toast = undefined
  vi.mocked(getPosition).mockReset().mockResolvedValue({ latitude: here.lat, longitude: here.lng })
})

function mountModal(answer?: Partial<GeolocationAnswer>) {
  const dataSource = vi.fn(
    mockAPI<unknown, GeolocationAnswer>((status) => {
      // Without an answer the call fails. An empty object still counts as an answer, so
      // `mountModal({})` succeeds with nothing known.
      status.success = Boolean(answer)
      return answer as GeolocationAnswer
    }),
  )
  const component = mount(LocationModal, { props: { dataSource } })
  return { component, modal: component.vm, dataSource }
}

/**
 * Queries the document anew at each call, so elements outside the wrapper's root are found and no
 * stale ones are reused.
 */
const find = (selector: string) => [...document.querySelectorAll<HTMLElement>(selector)]
const confirm = () => find('footer .confirm')[0]!.click()

test('the position itself is chosen at first, the places near it by a tap', async () => {
  const { modal, dataSource } = mountModal({
    formatted_address: '翠湖路88号',
    pois: [
      { name: '翠湖花园', address: '翠湖路90号', location: '120.1,30.2' },
      { name: '文溪桥', address: [] as unknown as string, location: '120.3,30.4' },
    ],
  })
  // Awaiting here would hang, since nothing has been confirmed yet.
  const first = modal.selectLocation({ title: '确定使用以下信息开始保养吗？' })
  await flushPromises()
  expect(dataSource.mock.calls[0]![0]).toEqual({ gps: here })
  expect(find('h2')[0]!.textContent).toBe('确定使用以下信息开始保养吗？')
  expect(find('[role=radio]').map((row) => row.textContent)).toEqual([
    '当前位置翠湖路88号',
    '翠湖花园翠湖路90号',
    '文溪桥',
  ])
  confirm()
  expect((await first).state.selected).toMatchObject({ name: '当前位置', location: here })

  // Row 1 is the first place nearby. Its text '120.1,30.2' has the longitude first, so the
  // latitude must come out as 30.2.
  const second = modal.selectLocation()
  await flushPromises()
  find('[role=radio]')[1]!.click()
  await flushPromises()
  confirm()
  expect((await second).state.selected.location).toEqual({ lat: 30.2, lng: 120.1, type: 'autonavi' })
})

test('a given position is not looked for, and the caller may change the dialog', async () => {
  const { modal } = mountModal({})
  // Differs from the faked position, so the result shows which of the two was used.
  const gps = { ...here, lat: 31 }
  const call = modal.selectLocation({
    gps,
    // Changing the found dialog in place is enough; answering undefined keeps it.
    afterDataSource(found) {
      found.title = '提前保养'
      found.state.type = '半月保养'
      return undefined
    },
  })
  await flushPromises()
  expect(getPosition).not.toHaveBeenCalled()
  expect(find('h2')[0]!.textContent).toBe('提前保养')
  expect(find('[role=radio]')).toHaveLength(1)
  confirm()
  expect((await call).state).toMatchObject({ type: '半月保养', selected: { location: gps } })
})

test('an answer that knows nothing of the place still leaves the position itself', async () => {
  const { modal } = mountModal()
  // Given with the call, this source takes the place of the prop's, which would fail here.
  const dataSource = mockAPI<unknown, undefined>((status) => {
    status.success = true
  })
  const call = modal.selectLocation({ dataSource })
  await flushPromises()
  expect(find('[role=radio]').map((row) => row.textContent)).toEqual(['当前位置'])
  confirm()
  expect((await call).state.selected.location).toEqual(here)
})

test('without a position or an answer nothing opens', async () => {
  const { modal, dataSource } = mountModal()
  expect((await modal.selectLocation()).status).toEqual(cancelled)
  expect(shown.toast).toBeUndefined()

  vi.mocked(getPosition).mockRejectedValue(new Error('refused'))
  expect((await modal.selectLocation()).status).toEqual(cancelled)
  expect(shown.toast?.text).toBe('获取位置信息失败')
  // The one call belongs to the first attempt; a refused position never reaches the server.
  expect(dataSource).toHaveBeenCalledTimes(1)
  expect(find('[role=dialog]')).toHaveLength(0)
})

test.each(['close', 'unmount'] as const)('a position that comes after %s opens nothing', async (way) => {
  // Replaced by the promise's `resolve` at once, as the executor runs while the mock is being set
  // up.
  let arrive = (_position: { latitude: number; longitude: number }) => {}
  vi.mocked(getPosition).mockReturnValue(
    new Promise((resolve) => {
      arrive = resolve
    }),
  )
  const { component, modal, dataSource } = mountModal({})
  const call = modal.selectLocation()
  if (way === 'close') modal.close()
  else component.unmount()
  arrive({ latitude: 30, longitude: 120 })
  expect((await call).status).toEqual(cancelled)
  expect(dataSource).not.toHaveBeenCalled()
  expect(find('[role=dialog]')).toHaveLength(0)
})
