import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { type APIResult, createAPI } from '@/api/createAPI'
import { shown } from '@/platform/feedback'
import { requestFunctions } from '@/platform/http'
import { showLoading } from '@/utils/helpers/common'
import { useUploads } from './useUploads'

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
