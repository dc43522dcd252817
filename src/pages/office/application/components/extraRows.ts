// The kit's rows for custom fields.
import { urlCreateAPI } from '@/api/office/application'
import type { ListModalSettings } from '@/components/dialog/ListModal/settings'
import type { AnyField } from '@/components/form/FormItems/fields'
import { Server } from '@/utils/environments'
import { getValue } from '@/utils/helpers/value'
import { choiceOf, type ExtraField, type ExtraGroup, fieldTagged } from './extraGroups'

/** None for pictures, and for the fields that only a book fills. */
export function rowOf(group: ExtraGroup, field: ExtraField): AnyField | undefined {
  const { type, inputType, placeholder } = field
  // The row is bound to the `value` of the field object itself, not to the field's tag.
  const row = { label: field.name, prop: 'value' }
  if (type === 'textarea') return { ...row, type, placeholder, options: { maxlength: 1000 } }
  if (type === 'select') return { ...row, type, placeholder, options: listOf(group, field) }
  if (type !== 'input') return undefined
  if (inputType === 'date') return { ...row, type: 'date' }
  if (inputType === 'number') return { ...row, type: 'text', options: { type: 'precision' }, precision: { length: 2 } }
  return { ...row, type: 'text', placeholder }
}

function listOf(
  group: ExtraGroup,
  { name = '', options, source, textPath, references }: ExtraField,
): ListModalSettings {
  const list = {
    title: `请选择${name}`,
    selectable: true,
    selectItemTheme: 'checker',
    enableClearButton: true,
  } as const
  // Fixed options win over a source, even when their list is empty. An address that
  // `optionsAddress` turns down leaves an empty list too.
  const address = !options && optionsAddress(source?.url)
  if (!address) return { ...list, height: '75vh', dataSource: options ?? [] }

  const ask = urlCreateAPI(address)
  const listItemText = textPath || 'str'
  // A function, so that the choices are read at each search and not when the row is built. With id
  // 1 chosen in 'a', a select that follows it sends { a: { id: 1 } }.
  const filter = () => Object.fromEntries(references.map((tag) => [tag, { id: choiceOf(fieldTagged(group, tag)) }]))
  return {
    ...list,
    searchable: true,
    listItemText,
    // Later parts win: the source's fixed data overrides the search, and the filter of the
    // references replaces a `filter` from either.
    dataSource: (search) => ask({ ...search, ...source?.data, ...(references.length > 0 && { filter: filter() }) }),
    // Cuts the picked row down to the shape of a fixed option, whose `id` is what `choiceOf`
    // compares.
    resultFormatter: (picked: { id: string }) => ({ id: picked.id, str: getValue(picked, listItemText) }),
  }
}

/** A path of our own server, which gets the token, or the full address of another, which doesn't. */
export function optionsAddress(url?: string): string | undefined {
  if (!url) return undefined
  try {
    const { origin, protocol, pathname, search, href } = new URL(url, Server.origin)
    // Several leading slashes become one, since a path such as '//other.test/list' would otherwise
    // be read as another host.
    if (origin === Server.origin) return pathname.replace(/^\/+/, '/') + search
    // Other schemes, such as 'javascript:', give no address.
    return /^https?:$/.test(protocol) ? href : undefined
  } catch {
    return undefined
  }
}
