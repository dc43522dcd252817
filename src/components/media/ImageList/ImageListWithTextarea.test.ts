import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { h, ref } from 'vue'
import { mockAPI } from '@/api/derivedCalls'
import { pickImages } from '@/platform/camera'
import ImageListWithTextarea from './ImageListWithTextarea.vue'
import type { ImageListOptions } from './imageListOptions'

vi.mock('@/platform/camera', () => ({ pickImages: vi.fn(async () => ({ tempFilePaths: ['blob:1'] })) }))

interface Note {
  content?: string
  imageList?: { url: string }[]
}
const photo = { url: 'https://x/1.jpg' }

function open(note: Note | null | undefined, imageListOptions?: ImageListOptions<{ url: string }>) {
  const owner = ref(note)
  const update = vi.fn((next: Note) => {
    owner.value = next
  })
  const box = mount(() =>
    h(ImageListWithTextarea<{ url: string }>, {
      modelValue: owner.value,
      'onUpdate:modelValue': update,
      imageListOptions,
    }),
  )
  const type = (text: string) => box.get('textarea').setValue(text)
  const showsImages = () => box.get<HTMLElement>('.images').element.style.display !== 'none'
  return { owner, update, box, type, showsImages }
}

test('a change of its owner comes back once, as a new record', async () => {
  const { owner, update } = open({ content: '已更换', imageList: [photo] })
  await flushPromises()
  update.mockClear()

  owner.value = { content: '未更换' }
  await flushPromises()
  expect(update.mock.calls).toEqual([[{ content: '未更换', imageList: [] }]])

  owner.value = null
  await flushPromises()
  expect(update.mock.calls.slice(1)).toEqual([[{ content: '', imageList: [] }]])
})

test.each([
  { note: null, reported: [[{ content: '', imageList: [] }]] },
  { note: undefined, reported: [] },
])('nothing entered into $note is reported as $reported', async ({ note, reported }) => {
  const { update } = open(note)
  await flushPromises()
  expect(update.mock.calls).toEqual(reported)
})

test('a note without pictures shows none, and gets an empty list with the first letter', async () => {
  const { owner, type, showsImages } = open({ content: '照' })
  await flushPromises()
  expect(showsImages()).toBe(false)
  await type('照明')
  expect(owner.value).toEqual({ content: '照明', imageList: [] })
})

test('the camera button adds pictures up to the maximum', async () => {
  const api = mockAPI<never, typeof photo>((status) => {
    status.success = true
    return photo
  })
  const { owner, box, showsImages } = open({ content: '照明' }, { maximum: 1, uploadOptions: { api } })
  for (const _ of 'ab') {
    await box.get('[aria-label=添加图片]').trigger('click')
    await flushPromises()
  }
  expect(pickImages).toHaveBeenCalledTimes(1)
  expect(owner.value).toEqual({ content: '照明', imageList: [photo] })
  expect(showsImages()).toBe(true)
  expect(box.text()).not.toContain('添加图片')
})
