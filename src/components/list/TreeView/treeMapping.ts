import { isEmptyInput } from '@/utils/helpers/common'
import { getValue, type Source } from '@/utils/helpers/value'

export type TreeId = string | number

/** `notButChildren`: a branch with some of its leaves picked, not all. */
export type TreeViewSelectedStatus = 'yes' | 'not' | 'notButChildren'

/** Which actions the host allows on the nodes. */
export type TreeViewActions = Readonly<Record<'add' | 'edit' | 'delete' | 'select', boolean>>

export interface TreeViewNode<Row> {
  id: TreeId
  parentId: unknown
  title: unknown
  raw: Row
  children: TreeViewNode<Row>[]
  /** 0 for a root */
  depth: number
}

export interface TreeViewMapping<Row> {
  /** By the id as text */
  byId: ReadonlyMap<string, TreeViewNode<Row>>
  getChildren(parentId: TreeId): TreeViewNode<Row>[]
  list: TreeViewNode<Row>[]
  /** The nodes without a parent in the tree */
  root: TreeViewNode<Row>[]
  /** The nodes without children: only they are picked */
  deepest: TreeViewNode<Row>[]
  /** The deepest level, -1 for an empty tree */
  depth: number
}

/** By the id as text. A node that isn't there is `not` picked. */
export type TreeViewSelectedState = ReadonlyMap<string, TreeViewSelectedStatus>

export function mapTree<Row extends { id?: TreeId | null }>(
  source: readonly Row[],
  parentIdGetter: Source<Row>,
  titleGetter: Source<Row>,
): TreeViewMapping<Row> {
  const byId = new Map<string, TreeViewNode<Row>>()
  for (const raw of source) {
    if (raw.id === undefined || raw.id === null) continue
    const [parentId, title] = [getValue(raw, parentIdGetter), getValue(raw, titleGetter)]
    byId.set(String(raw.id), { id: raw.id, parentId, title, raw, children: [], depth: 0 })
  }
  const parentOf = ({ parentId }: TreeViewNode<Row>) =>
    isEmptyInput(parentId) ? undefined : byId.get(String(parentId))
  for (const node of byId.values()) parentOf(node)?.children.push(node)

  // The keys of an object: whole numbers come first, rising.
  const list = Object.values(Object.fromEntries(byId))
  const root = list.filter((node) => !parentOf(node))
  let depth = -1
  for (const node of withDescendants(root)) {
    node.depth = (parentOf(node)?.depth ?? -1) + 1
    depth = node.depth
  }
  return {
    byId,
    getChildren: (parentId) => byId.get(String(parentId))?.children ?? [],
    list,
    root,
    deepest: list.filter((node) => node.children.length === 0),
    depth,
  }
}

/** Level by level. A set, since records may name each other as parents. */
export function withDescendants<Row>(nodes: readonly TreeViewNode<Row>[]): TreeViewNode<Row>[] {
  const all = new Set(nodes)
  for (const { children } of all) for (const child of children) all.add(child)
  return [...all]
}

/** The marks of a tree with the leaves of these ids picked. */
export function selectLeaves<Row>(tree: TreeViewMapping<Row>, picked: ReadonlySet<string>): TreeViewSelectedState {
  const state = new Map<string, TreeViewSelectedStatus>()
  for (const { id, children } of withDescendants(tree.root).reverse()) {
    const [status = picked.has(String(id)) ? 'yes' : 'not', ...others] = new Set(
      children.map((child) => state.get(String(child.id))),
    )
    state.set(String(id), others.length ? 'notButChildren' : status)
  }
  return state
}
