import type { ClassValue } from 'vue'

/** Where a value is taken from: a path such as "plot.images[0].url", or a function. */
export type Source<Row, Value = unknown, More extends unknown[] = []> = string | ((row: Row, ...more: More) => Value)

/**
 * The fields of a record and of the records in it, as dotted paths of up to four names: "elevator.plot.name".
 * It leads through fields that may be missing or null, but not into lists.
 */
export type Path<Row, Above extends unknown[] = []> = Above['length'] extends 4
  ? never
  : Row extends readonly unknown[] | Date | ((...args: never[]) => unknown)
    ? never
    : Row extends object
      ? { [Name in keyof Row & string]: Name | `${Name}.${Path<Row[Name], [...Above, 0]>}` }[keyof Row & string]
      : never

/** Answers nothing when a step of the path is missing. */
export function getValue<Row, Value, More extends unknown[]>(
  row: Row,
  source?: Source<Row, Value, More>,
  ...more: More
): Value | undefined {
  if (typeof source === 'function') return source(row, ...more)
  return source ? (readPath(row, source) as Value) : undefined
}

function readPath(row: unknown, path: string): unknown {
  const names = path.split(/[.[\]]+/).filter(Boolean)
  return names.reduce((value, name) => (value as Record<string, unknown> | undefined)?.[name], row)
}

/** The record with a value at a path. Each record on the way is a copy, or new where there was none. */
export function withValue(record: unknown, [name = '', ...rest]: string[], value: unknown): Record<string, unknown> {
  const fields = typeof record === 'object' ? (record as Record<string, unknown> | null) : {}
  return { ...fields, [name]: rest.length > 0 ? withValue(fields?.[name], rest, value) : value }
}

export function getDefaultValue<Value, Args extends unknown[]>(
  value: Value | ((...args: Args) => Value),
  ...args: Args
): Value {
  return value instanceof Function ? value(...args) : value
}

/** How one shown value is made from a row. */
export interface PreprocessProp<Row> {
  prop: string
  /** Where the value comes from, when not from the field named like the prop. */
  source?: Source<Row, unknown, [row: Row]>
  parser?(value: unknown, field: PreprocessProp<Row>): unknown
  class?: string | ((field: PreprocessProp<Row>, row: Row) => ClassValue)
}

type Table<Row> = readonly PreprocessProp<Row>[]
type Member<Row, Name> = Name extends keyof NonNullable<Row>
  ? NonNullable<Row>[Name] | Extract<Row, null | undefined>
  : unknown
/** What a record holds at a dotted path; it may be missing when a step on the way may be. */
export type AtPath<Row, Path> = Path extends `${infer Name}.${infer Rest}`
  ? AtPath<Member<Row, Name>, Rest>
  : Member<Row, Path>
type ShownValue<Row, Field> = Field extends { parser: (...args: never[]) => infer Value }
  ? Value
  : Field extends { source: (...args: never[]) => infer Value }
    ? Value
    : Field extends { source: infer Path }
      ? AtPath<Row, Path>
      : Field extends { prop: infer Path }
        ? AtPath<Row, Path>
        : never

/** What a list cell needs, each under the `prop` of its field. */
export interface RenderedRow<Row, Fields extends Table<Row> = Table<Row>> {
  renderData: { [Field in Fields[number] as Field['prop']]: ShownValue<Row, Field> }
  renderClass: Record<Fields[number]['prop'], ClassValue>
}
export interface PreprocessedRow<Row, Fields extends Table<Row> = Table<Row>> extends RenderedRow<Row, Fields> {
  raw: Readonly<Row>
  props: Fields
}

/** Turns a row of the server into what a page shows, by a table of fields. */
export function valuePreprocess<Row extends object, const Fields extends Table<Row>>(
  row: Row,
  fields: Fields | undefined,
  onlyRender: true,
): RenderedRow<Row, Fields>
export function valuePreprocess<Row extends object, const Fields extends Table<Row>>(
  row: Row,
  fields?: Fields,
  onlyRender?: false,
): PreprocessedRow<Row, Fields>
export function valuePreprocess<Row extends object>(row: Row, fields: Table<Row> = [], onlyRender = false) {
  const renderData: Record<string, unknown> = {}
  const renderClass: Record<string, ClassValue> = {}
  const rendered = { renderData, renderClass }
  const result = onlyRender
    ? rendered
    : { raw: Object.freeze({ ...row }), props: Object.freeze([...fields]), ...rendered }

  for (const field of fields) {
    const value = getValue(row, field.source ?? field.prop, row)
    renderData[field.prop] = field.parser ? field.parser(value, field) : value
    renderClass[field.prop] = getDefaultValue(field.class, field, row)
  }
  return result
}

export interface TreeNode<Item> {
  id: string
  children: TreeNode<Item>[]
  raw: Readonly<Item>
  parent?: TreeNode<Item> | null
}

/** Builds a tree in one pass: an item is attached only to a parent that came before it. */
export function buildTreeFromSortedDataBy<Item>(
  items: readonly Item[],
  id: Source<Item>,
  parentId: Source<Item>,
  isRoot: Source<Item>,
  withoutParentLinks = false,
) {
  const root: TreeNode<Item>[] = []
  const map: Record<string, TreeNode<Item>> = {}
  const list: TreeNode<Item>[] = []
  for (const item of items) {
    const node: TreeNode<Item> = { id: getValue(item, id) as string, children: [], raw: Object.freeze(item) }
    map[node.id] = node
    list.push(node)
    if (getValue(item, isRoot)) root.push(node)

    const parent = map[getValue(item, parentId) as string]
    const isAttached = parent && parent !== node
    if (isAttached) parent.children.push(node)
    if (!withoutParentLinks) node.parent = isAttached ? parent : null
  }
  return { root, map, list }
}

/** Every node of the trees, each before its descendants. */
export function flattenTreeBy<Node>(
  nodes: readonly Node[] | null | undefined,
  children: Source<Node, readonly Node[] | null | undefined>,
): Node[] {
  return (nodes ?? []).flatMap((node) => [node, ...flattenTreeBy(getValue(node, children), children)])
}

/** The node's parent, then the parent's parent and so on. */
export function getParentsBy<Node>(
  node: Node | null | undefined,
  parentSource: Source<Node, Node | null | undefined>,
): Node[] {
  const parents: Node[] = []
  let parent = node && getValue(node, parentSource)
  while (parent) {
    parents.push(parent)
    parent = getValue(parent, parentSource)
  }
  return parents
}

/** The records from the top of a tree down to the node, its own last. */
export function lineageOf<Item>(node: TreeNode<Item>): Item[] {
  return [node, ...getParentsBy(node, 'parent')].reverse().map(({ raw }) => raw)
}
