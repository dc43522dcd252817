/*
 * Checks who may fill or change a folder, how a file's address and icon are derived, and how a
 * name is split for renaming.
 */
import { expect, test } from 'vitest'
import { FilecabinetSpecialAttributeTypes } from '@/utils/enums/filecabinet'
import { buttonsOf, isChangeable, rowOf, splitName } from './items'

const plotData = (depth: number) => ({
  attributeType: FilecabinetSpecialAttributeTypes.plot_data,
  path: Array.from({ length: depth }, () => ({ str: '' })),
})

// Depth 3 is the border: such a folder can take new items, which then lie at depth 4, but can't be
// changed itself.
test.each([
  [2, true, false, false],
  [3, true, true, false],
  [4, true, true, true],
  [4, false, false, false],
])('plot data at depth %i, with the right: %s, is filled: %s, and changed: %s', (depth, right, filled, changed) => {
  const buttons = buttonsOf('f', plotData(depth), { mayKeepPlotData: right, canChooseFiles: true })
  expect(buttons).toEqual({ create: filled, upload: filled })
  expect(isChangeable(plotData(depth), right)).toBe(changed)
})

// Folder 0 is the top level, where folders can be created but no files uploaded.
test.each([
  [0, true, false],
  ['f', false, false],
  ['f', true, true],
] as const)('in the ordinary folder %s, where files can be chosen: %s, they are uploaded: %s', (fid, can, upload) => {
  expect(buttonsOf(fid, {}, { mayKeepPlotData: false, canChooseFiles: can })).toEqual({ create: true, upload })
})

// Only the last part is encoded, so the space in the folder stays while '#' becomes %23. An empty
// last part is dropped along with its slash.
test.each([
  ['/a b/图 #1.PNG', '/a b/%E5%9B%BE%20%231.PNG', 'icon-tupian'],
  ['/files/a.b.pdf', '/files/a.b.pdf', 'icon-wenjian'],
  ['/files/', '/files', 'icon-wenjian'],
  [undefined, '', 'icon-wenjian'],
])('the file at %s is fetched from %s', (sent, url, icon) => {
  expect(rowOf({ id: '1', url: sent })).toMatchObject({ url, icon })
})

// A dot at the very end is no ending, and it is left out of both parts.
test.each([
  ['a.b.pdf', 'a.b', '.pdf'],
  ['plan', 'plan', ''],
  ['plan.', 'plan', ''],
])('of %s the part %s is renamed', (name, base, ending) => {
  expect(splitName(name)).toEqual({ base, ending })
})
