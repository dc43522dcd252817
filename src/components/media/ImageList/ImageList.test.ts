import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, describe, expect, test, vi } from 'vitest'
import { h, nextTick, ref } from 'vue'
import type { APIResult } from '@/api/createAPI'
import { mockAPI } from '@/api/derivedCalls'
import { pickImages } from '@/platform/camera'
import { actionSheet, previewImage } from '@/platform/feedback'
import ImageList from './ImageList.vue'
import { type ImageListAction, ImageListActions } from './ImageListActions'
import type { ImageListOptions } from './imageListOptions'

vi.mock('@/platform/camera', () => ({ pickImages: vi.fn() }))
vi.mock('@/platform/feedback', () => ({ actionSheet: vi.fn(), previewImage: vi.fn() }))

type Image = { url: string } | string

const [a, b, c] = ['a', 'b', 'c'].map((name) => ({ url: `https://x/${name}.jpg` })) as [Image, Image, Image]

beforeEach(() => {
  vi.clearAllMocks()
  vi.mocked(pickImages).mockResolvedValue({ tempFilePaths: ['blob:1', 'blob:2'] })
})

/** A list whose owner takes over each change. */
function open(images: Image[], options: ImageListOptions<Image> = {}) {
  const owner = ref(images)
  const onSelect = vi.fn()
  const operations = ref<{ uploadImage(): Promise<void> }>()
  const update = (next: Image[]) => {
    owner.value = next
  }
  const list = mount(() =>
    h(ImageList<Image>, {
      ...options,
      modelValue: owner.value,
      'onUpdate:modelValue': update,
      onSelect,
      ref: operations,
    }),
  )
  return {
    owner,
    onSelect,
    operations,
    list,
    tap: async (text: string) => {
      const button = list.findAll('button').find((one) => [one.text(), one.attributes('aria-label')].includes(text))
      await button!.trigger('click')
      await flushPromises()
    },
  }
}

/** An upload that is answered when the test says so. */
function slowUpload() {
  const answers: ((result: unknown) => void)[] = []
  const api = vi.fn(() => new Promise<APIResult<Image[]>>((resolve) => answers.push(resolve as never)))
  const answer = async (...data: Image[]) => {
    answers.shift()!(data.length ? { status: { success: true }, response: { data } } : undefined)
    await flushPromises()
  }
  return { api, answer }
}

describe('picked pictures', () => {
  const stored = (data: Image | Image[]) =>
    mockAPI<never, Image | Image[]>((status) => {
      status.success = true
      return data
    })

  test.each<{ does: string; api: ImageListOptions<Image>['uploadOptions']; after: Image[] }>([
    { does: 'adds one stored record', api: { api: stored(b) }, after: [a, b] },
    { does: 'adds several stored records', api: { api: stored([b, c]) }, after: [a, b, c] },
    { does: 'holds local paths without an upload', api: {}, after: [a, 'blob:1', 'blob:2'] },
    { does: 'leaves them to the owner where the upload is null', api: { api: null }, after: [a] },
  ])('$does', async ({ api, after }) => {
    const { owner, tap, onSelect } = open([a], { uploadOptions: api })
    await tap('添加图片')
    expect(onSelect).toHaveBeenCalledWith(['blob:1', 'blob:2'])
    expect(owner.value).toEqual(after)
  })

  test('reach the owner also when the user has left while they were made smaller', async () => {
    const { list, tap, onSelect } = open([a], { uploadOptions: { api: null } })
    vi.mocked(pickImages).mockImplementation(async () => {
      list.unmount()
      return { tempFilePaths: ['blob:1'] }
    })
    await tap('添加图片')
    expect(onSelect).toHaveBeenCalledWith(['blob:1'])
  })

  test('are on their way until they are small enough, also when another choice ends before', async () => {
    const { owner, list, tap } = open([], { uploadOptions: {} })
    let finish = (_picked: { tempFilePaths: string[] }) => {}
    vi.mocked(pickImages).mockImplementationOnce(({ onChosen } = {}) => {
      onChosen?.(1)
      return new Promise((resolve) => {
        finish = resolve
      })
    })
    await tap('添加图片')
    vi.mocked(pickImages).mockRejectedValueOnce(new Error())
    await tap('添加图片')
    expect(list.findAll('[role=status]')).toHaveLength(1)
    finish({ tempFilePaths: ['blob:1'] })
    await flushPromises()
    expect(list.findAll('[role=status]')).toHaveLength(0)
    expect(owner.value).toEqual(['blob:1'])
  })

  test('no more than the list has room for, those on their way included', async () => {
    const { api, answer } = slowUpload()
    const { owner, list, operations, tap } = open([a, b], { maximum: 3, uploadOptions: { api, fileKeyName: 'photo' } })
    await tap('添加图片')
    expect(pickImages).toHaveBeenCalledWith(expect.objectContaining({ count: 1 }))
    expect(api).toHaveBeenCalledWith(undefined, [{ name: 'photo', uri: 'blob:1' }], expect.anything())
    expect(list.text()).not.toContain('添加图片')

    await answer(c)
    expect(owner.value).toEqual([a, b, c])
    await operations.value!.uploadImage()
    expect(pickImages).toHaveBeenCalledTimes(1)
  })

  test('join the list as it is when they arrive', async () => {
    const { api, answer } = slowUpload()
    const { owner, tap } = open([a], { uploadOptions: { api }, actions: [ImageListActions.delete()] })
    await tap('添加图片')
    await tap('删除')
    expect(owner.value).toEqual([])
    await answer(b, c)
    expect(owner.value).toEqual([b, c])
  })

  test('stay beside the list after a failed upload, to be sent again or dropped', async () => {
    const { api, answer } = slowUpload()
    const { owner, list, tap } = open([a], { uploadOptions: { api } })
    await tap('添加图片')
    await answer()
    expect(owner.value).toEqual([a])

    await tap('不再上传')
    await tap('点此重传')
    expect(api).toHaveBeenLastCalledWith(undefined, [{ name: 'file[]', uri: 'blob:2' }], expect.anything())
    await answer(b)
    expect(owner.value).toEqual([a, b])
    expect(list.text()).not.toContain('点此重传')
  })
})

describe('deleting', () => {
  test('removes each entry of the same value', async () => {
    const { owner, tap } = open([a, b, a], { actions: [ImageListActions.delete()] })
    await tap('删除')
    expect(owner.value).toEqual([b])
  })

  test('waits for its owner, who may refuse, and keeps what was added meanwhile', async () => {
    const answers: ((isRefused: boolean) => void)[] = []
    const onDelete = vi.fn((_removed: Image, _remaining: Image[]) => new Promise((resolve) => answers.push(resolve)))
    const { owner, tap } = open([a, b], { actions: [ImageListActions.delete(onDelete)] })
    await tap('删除')
    expect(onDelete).toHaveBeenCalledWith(a, [b])
    answers.pop()!(true)
    await flushPromises()
    expect(owner.value).toEqual([a, b])

    await tap('删除')
    owner.value = [...owner.value, c]
    await flushPromises()
    answers.pop()!(false)
    await flushPromises()
    expect(owner.value).toEqual([b, c])
  })
})

test('a long press offers the actions that have a text', async () => {
  const rename: ImageListAction<Image> = { text: '改名', callback: vi.fn() }
  const { list } = open([a, b], {
    actions: [{ cornerIcon: 'x', callback: vi.fn() }, ImageListActions.delete(), rename],
  })
  vi.mocked(actionSheet).mockResolvedValue(1)
  await list.findAll('.picture')[1]!.trigger('longpress')
  await flushPromises()
  expect(actionSheet).toHaveBeenCalledWith(['删除', '改名'])
  expect(rename.callback).toHaveBeenCalledWith([a, b], 1, expect.any(Function))

  const nameless = open([a], { actions: [{ cornerIcon: 'x', callback: vi.fn() }] }).list
  await nameless.find('.picture').trigger('longpress')
  expect(actionSheet).toHaveBeenCalledTimes(1)
  expect(nameless.find('.corner').exists()).toBe(false)
})

test('what is chosen after a long press is done to that picture, though another has come before it', async () => {
  const { owner, list } = open([b], { actions: [ImageListActions.delete()] })
  vi.mocked(actionSheet).mockImplementationOnce(async () => {
    owner.value = [a, b]
    await nextTick()
    return 0
  })
  await list.find('.picture').trigger('longpress')
  await flushPromises()
  expect(owner.value).toEqual([a])
})

test('of two pictures with the same address the pressed one is meant', async () => {
  const [first, second] = [
    { url: '/same.jpg', id: 1 },
    { url: '/same.jpg', id: 2 },
  ]
  const { owner, list } = open([first, second], { actions: [ImageListActions.delete()] })
  vi.mocked(actionSheet).mockResolvedValueOnce(0)
  await list.findAll('.picture')[1]!.trigger('longpress')
  await flushPromises()
  expect(owner.value).toEqual([first])
})

test('a tap shows all pictures from the tapped one on, by their full addresses', async () => {
  const { tap } = open(['/upload/1.jpg', 'https://x/2.jpg'], { valueRender: '', previewOptions: { loop: true } })
  await tap('图片 2')
  const urls = [`${location.origin}/upload/1.jpg`, 'https://x/2.jpg']
  expect(previewImage).toHaveBeenCalledWith({ loop: true, urls, current: 1 })
})

test.each([
  { images: 1, columns: 1 },
  { images: 2, columns: 2 },
  { images: 3, columns: 3 },
  { images: 3, columns: 2, uploadOptions: {} },
  { images: 4, columns: 2 },
  { images: 4, columns: 3, uploadOptions: {}, maximum: 4 },
])('the grid for $images pictures has $columns columns', ({ images, columns, ...options }) => {
  const { list } = open(Array(images).fill(a), { viewMode: 'grid', ...options })
  expect(list.html()).toContain(`repeat(${columns},`)
})
