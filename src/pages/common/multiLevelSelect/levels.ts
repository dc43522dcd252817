/*
 * Turns flat rows into a tree and lists it from the top down, whole or narrowed by a search.
 * buildLevels comes first, since it gives each row the numeric level and the title that the tree
 * and the search rely on.
 */
import type { LevelRow } from '@/features/common/multiLevelSelect'
import { buildTreeFromSortedDataBy, flattenTreeBy, getParentsBy, lineageOf, type TreeNode } from '@/utils/helpers/value'

type PlacedRow = LevelRow & { level: number; title: string }
export type LevelNode = TreeNode<PlacedRow>
type Levels = ReturnType<typeof toTree>

function toTree(rows: readonly PlacedRow[]) {
  return buildTreeFromSortedDataBy(rows, 'id', 'fid', ({ level }) => level === 0)
}

export function buildLevels(rows: readonly LevelRow[]): Levels {
  const levels = new Map<unknown, number>()
  const place = (row: LevelRow): PlacedRow => {
    const levelBelowParent = (levels.get(row.fid) ?? -1) + 1
    // Without a usable level a row stands one below its parent: 2 under a parent at 1. A parent
    // not yet seen counts as -1, which gives 0.
    const level = row.fid === '0' ? 0 : Number(row.level) || levelBelowParent
    levels.set(row.id, level)
    return { ...row, level, title: row.title ?? '' }
  }
  return toTree(rows.map(place))
}

/** The entries as they stand below one another: those with the text in their title, what is above and what is below. */
export function listLevels(levels: Levels, text: string): LevelNode[] {
  if (!text) return flattenTreeBy(levels.root, 'children')
  const found = new Set<PlacedRow>()
  for (const node of levels.list) {
    if (!node.raw.title.includes(text)) continue
    const family = [...getParentsBy(node, 'parent'), ...flattenTreeBy([node], 'children')]
    for (const { raw } of family) found.add(raw)
  }
  // Sorting by level first keeps parents ahead of their children, as the rebuilding of the tree
  // requires. inTime only orders entries of the same level.
  const rows = [...found].sort((a, b) => a.level - b.level || Number(a.inTime) - Number(b.inTime))
  return flattenTreeBy(toTree(rows).root, 'children')
}

/** The titles from the top down to the entry. */
export function pathOf(node: LevelNode): string {
  return lineageOf(node)
    .map(({ title }) => title)
    .join(' - ')
}
