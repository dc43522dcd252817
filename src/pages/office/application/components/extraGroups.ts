// The custom fields of a template: read from its modules, changed by the user, and collected for filing.
import type { ExtraFieldValue, ExtraFormValue, ExtraModule } from '@/api/office/applicationRecords'
import { day } from '@/utils/formats'
import { isEmptyInput } from '@/utils/helpers/common'
import { getValue } from '@/utils/helpers/value'

interface FieldSettings {
  inputType?: string
  options?: { id: string | number; str: string }[]
  source?: { url?: string; data?: object }
  /** The path of a row's text, between two delimiters on each side */
  fetch?: { name?: string }
  cascade?: { referenceTag: string }[]
}

interface ExtraFieldConfig {
  type?: string
  name?: string
  tag?: string
  placeholder?: string
  valueRender?: unknown
  config?: FieldSettings
}

interface ExtraModuleConfig {
  contents?: ExtraFieldConfig[]
  search?: string
  title?: { buttons?: { text?: string }[] }
}

export interface ExtraField extends ExtraFieldValue, Pick<FieldSettings, 'options' | 'source'> {
  placeholder?: string
  textPath?: string
  photoSources?: ('album' | 'camera')[]
  /** Tags of the fields whose choices narrow this one's list */
  references: string[]
  isLocked: boolean
}

export interface ExtraGroup {
  title?: string
  search?: string
  buttonText: string
  /** Only such a group has a heading, a book to fill it from, and selects that depend on each other. */
  hasSeveral: boolean
  fields: ExtraField[]
}

/** A module or a field that can't be read is left out, and the others stay. */
export function buildGroups(modules: readonly ExtraModule[]): ExtraGroup[] {
  return eachReadable(
    modules.filter((entry) => entry?.module?.id),
    readGroup,
  )
}

function eachReadable<Entry, Read>(entries: readonly Entry[], read: (entry: Entry) => Read): Read[] {
  return entries.flatMap((entry) => {
    try {
      return [read(entry)]
    } catch (error) {
      // The fault lies in what the company has configured, not in the app.
      console.warn('A custom field of the template is left out:', error)
      return []
    }
  })
}

function readGroup({ module, customValues: [title, setting] = [] }: ExtraModule): ExtraGroup {
  const config: ExtraModuleConfig = JSON.parse(module?.remark ?? '')
  const contents = config.contents ?? []
  const hasSeveral = contents.length > 1
  const fields = eachReadable(contents, (field) => {
    if (!hasSeveral) return { ...readField(field, setting), name: title, references: [], isLocked: false }
    if (!field.tag) throw new Error(`A custom field of "${title}" has no tag`)
    return readField(field, setting)
  })
  const onePerTag = [...new Map(fields.map((field) => [field.tag, field])).values()]
  const buttonText = config.title?.buttons?.[0]?.text ?? ''
  return { title, search: config.search, buttonText, hasSeveral, fields: onePerTag }
}

/** `setting` stands for the `config` of a field that has none. */
function readField(given: ExtraFieldConfig, setting?: string): ExtraField {
  const { type, name, tag, valueRender, config } = given
  const placeholder = given.placeholder || undefined
  const field = { type, name, tag, valueRender, placeholder, value: null, references: [], isLocked: false }
  if (type === 'textarea') return field
  if (type === 'image') {
    const photoSources = (['album', 'camera'] as const).filter((source) => setting?.includes(source))
    return { ...field, photoSources: photoSources.length > 0 ? photoSources : ['album', 'camera'] }
  }
  if (type !== 'select') return { ...field, inputType: config ? config.inputType : setting }
  if (!config) return { ...field, options: setting ? setting.split('\n').map((str, id) => ({ id, str })) : [] }

  const references = config.cascade?.map(({ referenceTag }) => referenceTag) ?? []
  const textPath = config.fetch?.name?.slice(2, -2)
  const options = config.options?.filter(Boolean)
  return { ...field, options, source: config.source, textPath, references, isLocked: references.length > 0 }
}

export const fieldTagged = ({ fields }: ExtraGroup, tag: string) => fields.find((field) => field.tag === tag)

/** The first of the fixed options has the id 0. */
export const choiceOf = (field?: ExtraField) => getValue(field?.value, 'id') ?? undefined

export function setValue(group: ExtraGroup, field: ExtraField, value: unknown): void {
  const before = choiceOf(field)
  field.value = value
  if (choiceOf(field) !== before) emptyDependents(group, field)
}

/** Every field takes what the record has under its tag. Without a record the group is emptied. */
export function fillFrom(group: ExtraGroup, record: object = {}): void {
  const values = new Map<unknown, unknown>(Object.entries(record))
  const before = group.fields.map(choiceOf)
  for (const field of group.fields) field.value = values.get(field.tag) ?? null
  const changed = group.fields.filter((field, place) => choiceOf(field) !== before[place])
  for (const field of changed) emptyDependents(group, field)
}

function emptyDependents(group: ExtraGroup, changed: ExtraField): void {
  for (const field of group.fields.filter(({ references }) => references.includes(changed.tag ?? ''))) {
    field.isLocked = isEmptyInput(choiceOf(changed))
    setValue(group, field, null)
  }
}

export function collect(groups: readonly ExtraGroup[]): ExtraFormValue {
  const data = groups.map(({ title, fields }) => ({ title, contents: fields.map(collectField) }))
  const searched = groups.flatMap(({ search }, place) => (search ? [[search, data[place]]] : []))
  return { data, search: Object.fromEntries(searched) }
}

function collectField({ name, tag, inputType, type, valueRender, value }: ExtraField): ExtraFieldValue {
  const isDate = inputType === 'date' && Number(value) > 0
  return { name, tag, inputType, type, valueRender, value: isDate ? day(Number(value)) : value }
}
