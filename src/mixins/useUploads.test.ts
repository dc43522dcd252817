import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import { type APIResult, createAPI } from '@/api/createAPI'
import { pickImages } from '@/platform/camera'
import { shown } from '@/platform/feedback'
import { requestFunctions } from '@/platform/http'
import { showLoading } from '@/utils/helpers/common'
import { ownUploadGroup } from './uploadGroup'
import { useUploads } from './useUploads'

vi.mock('@/platform/camera', () => ({ pickImages: vi.fn() }))

function mountUploads(onStored: (name: string) => unknown) {
  let uploads!: ReturnType<typeof useUploads<string>>
  const component = mount({
    setup() {
      uploads = useUploads<string>(onStored)
      return () => null
    },
  })
  return { component, uploads }
}

test('a picture that was replaced on its way never takes the place of the newer one', async () => {
  const onStored = vi.fn()
  const { underway, upload } = mountUploads(onStored).uploads
  const answers: ((name: string) => void)[] = []
  const send = () =>
    new Promise<APIResult<string>>((resolve) => {
      answers.push((data) => resolve({ status: { success: true }, response: { code: 1, data } } as APIResult<string>))
    })
  upload(['blob:1#old.jpg'], 'file[]', send)
  underway.value[0]!.drop()
  upload(['blob:2#new.jpg'], 'file[]', send)
  answers[1]!('new')
  await flushPromises()
  answers[0]!('old')
  await flushPromises()
  expect(onStored.mock.calls).toEqual([['new']])
  expect(underway.value).toEqual([])
})

test('a control that goes while it uploads takes its own loading mark away, and no other', () => {
  vi.spyOn(requestFunctions, 'upload').mockReturnValue(new Promise(() => {}))
  const store = createAPI<undefined, string>('/upload', 'upload', createAPI.autoConfig.silentSuccess)
  const [first, second] = [mountUploads(vi.fn()), mountUploads(vi.fn())]
  const send = ({ uploads }: typeof first) =>
    uploads.upload(['blob:1#photo.jpg'], 'file[]', (files, config) => store(undefined, files, config))
  send(first)
  send(second)
  const hideWrite = showLoading({ title: '正在提交' })
  first.component.unmount()
  hideWrite()
  expect(shown.loading).toBeDefined()
  second.component.unmount()
  expect(shown.loading).toBeUndefined()
  send(second)
  expect(shown.loading).toBeUndefined()
})

test('a form waits for a picture that is being made smaller until that is also stored', async () => {
  const soon = <Value>(value: Value) => new Promise<Value>((resolve) => setTimeout(resolve, 1, value))
  const answer = { status: { success: true }, response: { code: 1, data: 'photo' } } as APIResult<string>
  vi.mocked(pickImages).mockImplementation(({ onChosen } = {}) => {
    onChosen?.(1)
    return soon({ tempFilePaths: ['blob:1'] })
  })
  const onStored = vi.fn()
  const photos = defineComponent(() => {
    const { pick, upload } = useUploads<string>(onStored)
    void pick({}).then((paths) => upload(paths!, 'file[]', () => soon(answer)))
    return () => null
  })
  let haveArrived!: () => Promise<boolean>
  const form = defineComponent(() => {
    haveArrived = ownUploadGroup().haveArrived
    return () => h(photos)
  })
  mount(form)
  expect(await haveArrived()).toBe(true)
  expect(onStored).toHaveBeenCalledWith('photo')
})
