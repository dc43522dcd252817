import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { h, ref } from 'vue'
import { mockAPI } from '@/api/derivedCalls'
import { nativeToast, shown } from '@/platform/feedback'
import { fileDownload, filePreview, fileSelect } from '@/utils/helpers/file'
import type { AttachmentFile } from './attachment'
import FileList from './FileList.vue'

vi.mock('@/utils/helpers/file', () => ({ fileSelect: vi.fn(), filePreview: vi.fn(), fileDownload: vi.fn() }))

const file = (id: string, name: string, extension = 'pdf'): AttachmentFile => ({
  id,
  name,
  extension,
  url: `/upload/${id}`,
})

enableAutoUnmount(afterEach)
beforeEach(() => {
  vi.clearAllMocks()
  document.body.innerHTML = ''
  vi.mocked(fileSelect).mockResolvedValue(['blob:1#a.pdf'])
})

/** An operation that remembers what it was sent. */
function operation<Answer = null>({ succeeds = true, answer = null as Answer } = {}) {
  const sent: unknown[] = []
  const call = mockAPI<never, Answer>((status, { data }) => {
    sent.push(data)
    status.success = succeeds
    return answer
  })
  return { call, sent }
}

function open(props: Record<string, unknown> = {}) {
  const owner = ref([file('1', '合同'), file('2', '说明', '')])
  const onUpdate = vi.fn((next: AttachmentFile[]) => {
    owner.value = next
  })
  const onUploadSuccess = vi.fn()
  const operations = ref<{ filesUpload(config?: object): Promise<void> }>()
  const listeners = { 'onUpdate:modelValue': onUpdate, onUploadSuccess, ref: operations }
  mount(() => h(FileList, { ...props, ...listeners, modelValue: owner.value }), { attachTo: document.body })
  return { owner, onUpdate, onUploadSuccess, operations }
}

/** Presses a button by its text or name. */
async function press(text: string): Promise<void> {
  const visible = [...document.querySelectorAll('button')].filter((one) => !one.closest('[style*="display: none"]'))
  visible.find((one) => [one.textContent?.trim(), one.getAttribute('aria-label')].includes(text))!.click()
  await flushPromises()
}

async function rename(from: string, to: string): Promise<void> {
  await press(`改名：${from}`)
  const input = document.querySelector('input')!
  input.value = to
  input.dispatchEvent(new Event('input'))
  await press('确认')
}

async function remove(name: string): Promise<void> {
  await press(`删除：${name}`)
  await press('确认')
}

const names = ({ value }: { value: AttachmentFile[] }) => value.map(({ name }) => name)

test('stored files join the list together', async () => {
  const stored = [file('3', '图纸'), file('4', '照片')]
  const { owner, onUpdate, onUploadSuccess } = open({ uploadApi: operation({ answer: stored }).call })
  await press('+ 上传')
  expect(names(owner)).toEqual(['合同', '说明', '图纸', '照片'])
  expect(onUpdate).toHaveBeenCalledTimes(1)
  expect(onUploadSuccess).toHaveBeenCalledWith(stored)
})

test('files without ids stay apart', async () => {
  let answer = { name: '图纸' } as AttachmentFile
  const { owner } = open({ uploadApi: async () => operation({ answer }).call() })
  await press('+ 上传')
  answer = { name: '照片' } as AttachmentFile
  await press('+ 上传')
  expect(names(owner)).toEqual(['合同', '说明', '图纸', '照片'])
  await remove('照片')
  expect(names(owner)).toEqual(['合同', '说明', '图纸'])
})

test('the settings of an upload hold for all that follows', async () => {
  const [own, other, edit, del] = [operation(), operation({ answer: [] }), operation(), operation()]
  const { operations } = open({
    uploadApi: own.call,
    editApi: edit.call,
    delApi: del.call,
    apiExtraData: { projectId: 3, stageId: 1 },
  })
  await operations.value!.filesUpload({ uploadApi: other.call, apiExtraData: { stageId: 5 } })
  await rename('合同.pdf', '协议')
  await remove('说明')
  const extra = { projectId: 3, stageId: 5 }
  expect(own.sent).toEqual([])
  expect(other.sent).toEqual([extra])
  expect(edit.sent).toEqual([{ ...extra, id: '1', name: '协议' }])
  expect(del.sent).toEqual([{ ...extra, id: '2' }])
})

test('files that may have arrived are looked for, and not sent again before that is answered', async () => {
  let listed = operation<AttachmentFile[]>({ succeeds: false, answer: [] })
  const upload = operation<AttachmentFile[]>({ succeeds: false, answer: [] })
  const { owner } = open({ uploadApi: upload.call, look: () => listed.call() })
  await press('+ 上传')
  await press('点此重传')
  expect([names(owner), upload.sent.length]).toEqual([['合同', '说明'], 1])

  listed = operation({ answer: [...owner.value, file('3', 'a')] })
  await press('点此重传')
  expect([names(owner), upload.sent.length]).toEqual([['合同', '说明', 'a'], 1])
  expect(document.body.textContent).not.toContain('点此重传')
})

test('a photo that was lost is not taken for another of the same name', async () => {
  const listed = [file('1', '合同'), file('2', '说明', '')]
  const answers: ((succeeds: boolean) => void)[] = []
  const uploadApi = async () => {
    const succeeds = await new Promise<boolean>((resolve) => answers.push(resolve))
    return operation({ succeeds, answer: file('3', 'image', 'jpg') }).call()
  }
  const { owner } = open({ uploadApi, look: () => operation({ answer: listed }).call() })
  for (const path of ['blob:2#image.jpg', 'blob:3#image.jpg']) {
    vi.mocked(fileSelect).mockResolvedValue([path])
    await press('+ 上传')
  }
  listed.push(file('3', 'image', 'jpg'))
  answers[1]!(true)
  await flushPromises()
  answers[0]!(false)
  await flushPromises()
  expect(names(owner)).toEqual(['合同', '说明', 'image'])
  expect(document.body.textContent).toContain('点此重传')
})

test.each([
  { server: 'none', props: {}, left: ['协议'] },
  { server: 'agrees', props: { editApi: operation().call, delApi: operation().call }, left: ['协议'] },
  {
    server: 'refuses',
    props: { editApi: operation({ succeeds: false }).call, delApi: operation({ succeeds: false }).call },
    left: ['合同', '说明'],
  },
])('after a new name and a deletion the list holds $left, server: $server', async ({ props, left }) => {
  const { owner } = open(props)
  await rename('合同.pdf', '协议')
  await remove('说明')
  expect(names(owner)).toEqual(left)
  for (const name of left) expect(document.querySelector('.file-list')!.textContent).toContain(name)
})

test('while a new name is on its way, a file that is called the same can get one too', async () => {
  const sent: unknown[] = []
  const editApi = (request: unknown) => {
    sent.push(request)
    return new Promise(() => {})
  }
  const { owner } = open({ editApi })
  owner.value = [file('3', '合同', 'pdf'), file('4', '合同', 'docx')]
  await flushPromises()
  for (const name of ['合同.pdf', '合同.docx']) {
    await press(`改名：${name}`)
    await press('确认')
    await press('取消')
  }
  expect(sent).toMatchObject([{ id: '3' }, { id: '4' }])
})

test('an empty name is not taken', async () => {
  const { owner } = open()
  await rename('合同.pdf', '')
  expect(shown.toast?.text).toBe('请填写附件名称')
  expect(document.querySelector('input')!.closest('[style*="display: none"]')).toBeNull()
  expect(names(owner)).toEqual(['合同', '说明'])
})

test('a file is looked at under its own name, or downloaded', async () => {
  open()
  await press('说明')
  await press('在线查看')
  expect(filePreview).toHaveBeenCalledWith('/upload/2', { fileName: '说明' })
  await press('合同.pdf')
  await press('下载文件')
  expect(fileDownload).toHaveBeenCalledWith('/upload/1')
})

test.each([
  ['a failed choice shows its reason', { message: '选择文件失败' }, '选择文件失败'],
  ['a choice that a newer one replaced shows nothing', undefined, undefined],
])('%s', async (_name, reason, text) => {
  nativeToast.close()
  vi.mocked(fileSelect).mockRejectedValue(reason)
  const { call, sent } = operation()
  const { operations } = open({ uploadApi: call })
  await operations.value!.filesUpload()
  expect(shown.toast?.text).toBe(text)
  expect(sent).toEqual([])
})
