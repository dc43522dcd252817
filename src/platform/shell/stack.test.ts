import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { actionSheet, dialog, masks, previewImage, shown, waitInSight } from '../feedback'
import { scan } from '../scan'
import { relaunch, startShell } from '.'

test('a relaunch closes what lies above the pages, and nobody is left waiting for an answer', async () => {
  startShell()
  masks.add({ wait: waitInSight() })
  vi.stubGlobal('navigator', { ...navigator, mediaDevices: { getUserMedia: () => new Promise(() => {}) } })
  previewImage({ urls: ['/upload/1.png'] })
  const answers = Promise.allSettled([dialog({ title: '确定要分享吗？' }), actionSheet(['删除']), scan()])
  await flushPromises()
  expect(document.querySelector('[aria-label=扫码]')).not.toBeNull()

  relaunch({ url: '/pages/index/login/index' })
  expect(await answers).toMatchObject([{ value: { confirm: false } }, { value: undefined }, { status: 'rejected' }])
  expect(shown.popups.filter(({ isOpen }) => isOpen)).toEqual([])
  expect(document.querySelector('[aria-label=扫码]')).toBeNull()
  expect(shown.loading).toBeUndefined()
})
