/*
 * Checks how folders and searches are put on the stack, with stacks written as short texts:
 * 'a:pw?x' is a search for x in folder a, listed under the password pw.
 */
import { expect, test } from 'vitest'
import { type FolderStack, type FolderStackEntry, place, placeSearch } from './folderStack'

/** "name:password?keywords" */
function entry(text: string): FolderStackEntry {
  const [, name = '', value = '', keywords] = /^(\w+):?(\w*)(?:\?(\w*))?$/.exec(text) ?? []
  // Without a question mark the key is left out altogether, as toStrictEqual tells a missing key
  // from an undefined one.
  return { fid: name, name, protectCipher: { value }, ...(keywords !== undefined && { keywords }) }
}
const stack = (text: string): FolderStack => text.split(' ').map(entry)

// A password typed for a further search must reach the folder below too, or going back to it would
// use the old one.
test.each([
  ['a folder goes on top', place, 'top a', 'b', 'top a b'],
  ['a found folder takes the place of the search', place, 'top a a?x', 'b:pw', 'top a b:pw'],
  ['a search goes above its folder', placeSearch, 'top a', 'a?x', 'top a a?x'],
  ['a further search hands its password down', placeSearch, 'top a a?x', 'a:pw?xy', 'top a:pw a:pw?xy'],
  ['an emptied search leaves the folder', placeSearch, 'top a a?x', 'a:pw?', 'top a:pw'],
  ['a box emptied before any search keeps the folders below', placeSearch, 'top a', 'a?', 'top a'],
])('%s', (_case, put, before, loaded, after) => {
  expect(put(stack(before), entry(loaded))).toStrictEqual(stack(after))
})
