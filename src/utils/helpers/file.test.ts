/*
 * Checks how file addresses and sizes are read, and what previewing and picking a file set in
 * motion. The platform modules are mocked, so the tests play the phone's part: they take the
 * callbacks from the last recorded call and run them by hand. Toast and popups are shared state,
 * reset before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { nativeToast, shown } from '@/platform/feedback'
import { getPlugin } from '@/platform/plugins'
import { open } from '@/platform/shell'
import { Server } from '../environments'
import { fileExtension, filePreview, fileSelect, fileSize, getURLFileName } from './file'

/**
 * `vi.mock` is moved above the imports, so what its factory uses has to be hoisted as well.
 */
const { phone } = vi.hoisted(() => ({ phone: { osName: 'windows', osVersion: '', appVersion: '', safeAreaBottom: 0 } }))
vi.mock('@/platform/system', () => ({ system: phone }))
vi.mock('@/platform/plugins', () => ({ getPlugin: vi.fn() }))
vi.mock('@/platform/shell', () => ({ open: vi.fn(), takeBackKey: () => () => {} }))

beforeEach(() => {
  vi.clearAllMocks()
  nativeToast.close()
  shown.popups = []
})

// The query is cut off for the extension but stays in the name. Without a dot, `lastIndexOf` gives
// -1 and the whole name counts as the extension.
test.each([
  ['/upload/report.v2.PDF?name=a.doc', 'pdf', 'report.v2.PDF?name=a.doc'],
  ['blob:http://a/1#%E5%A4%B4%E5%83%8F.png', 'png', '1#%E5%A4%B4%E5%83%8F.png'],
  ['README', 'readme', 'README'],
  [undefined, '', ''],
])('the file %s', (url, extension, name) => {
  expect(fileExtension.getExtension(url)).toBe(extension)
  expect(getURLFileName(url)).toBe(name)
})

// The value is rounded before it is compared with 1: 1023 / 1024 becomes 1, hence 1KB and not
// 1023B. Zero reaches no unit and falls through to plain bytes.
test.each([
  [0, 2, '0B'],
  [512, 2, '512B'],
  [1023, 2, '1KB'],
  [1536, 2, '1.5KB'],
  [1536, 0, '2KB'],
  [2 ** 20, 2, '1MB'],
  [3 * 2 ** 30, 2, '3GB'],
])('%i bytes with %i decimals are %s', (bytes, decimals, text) => {
  expect(fileSize.getRenderFormat(bytes, decimals)).toBe(text)
})

test('a picture, a document and a file that the app cannot show', () => {
  filePreview('/upload/a.JPG')
  expect(shown.popups[0]?.settings.images).toEqual([`${Server.origin}/upload/a.JPG`])

  filePreview('/upload/a.docx?v=1', { fileName: '合同.docx' })
  const emit = vi.fn()
  // The mocked `open` never reports success, so the test does, with a channel that records what
  // the new page would be sent.
  const { url, success } = vi.mocked(open).mock.lastCall![0]
  success?.({ eventChannel: { on() {}, once() {}, off() {}, emit, isHeard: () => true } })
  expect(url).toBe('/pages/common/filePreview/onlyoffice')
  expect(emit).toHaveBeenCalledExactlyOnceWith('initialize', {
    url: '/upload/a.docx?v=1',
    fullURL: `${Server.origin}/upload/a.docx?v=1`,
    options: { fileName: '合同.docx' },
  })

  filePreview('')
  expect(shown.toast).toBeUndefined()
  filePreview('/upload/a.zip')
  expect(shown.toast?.text).toBe('不支持的文件类型')
})

test('picking a file, on a computer as on a phone', async () => {
  const openFileBrowser = vi.fn()
  vi.mocked(getPlugin).mockReturnValue({ openFileBrowser, openPublicFiles: vi.fn() })
  // Both calls reach the picker before anything is awaited, so the second has already rejected the
  // first, with no reason given, and `lastCall` belongs to the second.
  const replaced = fileSelect()
  const picked = fileSelect()
  await expect(replaced).rejects.toBeUndefined()
  openFileBrowser.mock.lastCall![0].success('blob:a#b.pdf')
  expect(await picked).toEqual(['blob:a#b.pdf'])

  const failed = fileSelect()
  openFileBrowser.mock.lastCall![0].error({ msg: '没有权限' })
  await expect(failed).rejects.toMatchObject({ message: '没有权限', source: 'CL-FileBrower' })

  // A lookup that throws has to end as the failure with a message for the user, not as the raw
  // error.
  vi.mocked(getPlugin).mockImplementation(() => {
    throw new Error()
  })
  await expect(fileSelect()).rejects.toMatchObject({ message: '选择文件失败', featureNotSupported: true })
})
