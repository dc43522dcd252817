import { expect, test, vi } from 'vitest'
import { type PictureOptions, pickImages } from './camera'
import { actionSheet } from './feedback'
import { chooseFiles } from './fileChooser'

vi.mock('./feedback', () => ({ actionSheet: vi.fn() }))
vi.mock('./fileChooser', () => ({ chooseFiles: vi.fn(async () => []) }))

test.each<{ sources?: PictureOptions['sources']; choice?: number; opened?: object }>([
  { choice: 0, opened: { camera: true, multiple: false } },
  { sources: ['album', 'camera'], choice: 1, opened: { camera: false, multiple: true } },
  { sources: ['camera'], opened: { camera: true, multiple: false } },
  { choice: undefined, opened: undefined },
])('sources $sources, choice $choice: opens $opened', async ({ sources, choice, opened }) => {
  vi.clearAllMocks()
  vi.mocked(actionSheet).mockResolvedValue(choice)
  const picked = await pickImages({ sources }).catch(() => 'cancelled')
  expect(actionSheet).toHaveBeenCalledTimes(sources?.length === 1 ? 0 : 1)
  if (opened) expect(chooseFiles).toHaveBeenCalledWith(expect.objectContaining(opened))
  else expect(picked).toBe('cancelled')
})
