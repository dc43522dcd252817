// The way down to the folder that is shown: a path of folders, with at most one search on top.
import type { FolderId, ProtectCipher } from '@/api/filecabinet'

export interface FolderButtons {
  create: boolean
  upload: boolean
}

export interface FolderStackEntry {
  fid: FolderId
  name: string
  /** The password under which it was listed */
  protectCipher: ProtectCipher
  /** Makes it a search in the folder. An empty text is no search. */
  keywords?: string
  buttons?: FolderButtons
}

export type FolderStack = readonly FolderStackEntry[]

export const topLevel: FolderStackEntry = { fid: 0, name: '全部文件', protectCipher: { value: '' } }

export const foldersOf = (stack: FolderStack): FolderStack => stack.filter(({ keywords }) => !keywords)

/** The entry takes the place of the one at the index, and of all above it. */
export const replaceFrom = (stack: FolderStack, index: number, entry: FolderStackEntry): FolderStack => [
  ...stack.slice(0, index),
  entry,
]

/** The entry goes on top, in the place of a search. A password typed for a further search also opens its folder. */
export function place(stack: FolderStack, entry: FolderStackEntry): FolderStack {
  const folders = foldersOf(stack)
  const searched = folders.at(-1)
  const followsSearch = Boolean(entry.keywords) && folders.length < stack.length
  if (!searched || !followsSearch) return [...folders, entry]
  return [...folders.slice(0, -1), { ...searched, protectCipher: entry.protectCipher }, entry]
}

/** An emptied search box shows the searched folder again. */
export function placeSearch(stack: FolderStack, { keywords, ...folder }: FolderStackEntry): FolderStack {
  return keywords ? place(stack, { ...folder, keywords }) : replaceFrom(stack, foldersOf(stack).length - 1, folder)
}
