import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import type { APIResult } from '@/api/createAPI'
import { useUploads } from './useUploads'

test('a picture that was replaced on its way never takes the place of the newer one', async () => {
  const onStored = vi.fn()
  let uploads!: ReturnType<typeof useUploads<string>>
  mount({
    setup() {
      uploads = useUploads<string>(onStored)
      return () => null
    },
  })
  const { underway, upload } = uploads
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
