import { expect, test, vi } from 'vitest'
import type { APIResult } from '@/api/createAPI'
import { useForm } from './useForm'

interface Contract {
  bills: { id?: string; money: number }[]
}
const answered = (data?: Contract) =>
  ({ status: { success: true }, response: { data }, raw: [{ errMsg: 'request:ok' }] }) as APIResult<Contract>
const lost = { status: { success: false }, response: {}, raw: [{ errMsg: 'request:fail' }] } as APIResult<never>

test('a line that was added before a lost answer is sent once more, not beside its stored self', async () => {
  let stored: Contract = { bills: [{ id: 'a', money: 1 }] }
  const form = useForm<Contract>(async () => answered(structuredClone(stored)), { id: '1' })
  await expect.poll(() => form.state).toBe('done')
  form.data!.bills.push({ money: 2 })
  stored.bills.push({ id: 'colleague', money: 3 })

  const results = [lost, answered()]
  async function write({ bills }: Contract) {
    stored = { bills: bills.map((bill, place) => ({ id: `new${place}`, ...bill })) }
    return results.shift()!
  }
  await form.saveOver(write)
  await form.saveOver(write)
  expect(stored.bills.map(({ money }) => money).sort()).toEqual([1, 2, 3])
})

test('a record that a colleague has deleted meanwhile is not reported as saved', async () => {
  const looks = [answered({ bills: [] }), answered()]
  const form = useForm<Contract>(async () => looks.shift()!, { id: '1' })
  await expect.poll(() => form.state).toBe('done')
  const write = vi.fn(async () => answered())
  expect(await form.saveOver(write)).toBeUndefined()
  expect(write).not.toHaveBeenCalled()
})
