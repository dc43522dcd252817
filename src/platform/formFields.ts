type Field = [name: string, text: string]

/**
 * Data as the text fields of a form. Nested records and lists are spelled with brackets, "filter[_scope]" and "ids[0]",
 * as PHP and its like read them; an empty list or record is an empty text.
 */
export function formFields(data: object): Field[] {
  return Object.entries(data).flatMap(([name, value]) => fieldsOf(name, value))
}

function fieldsOf(name: string, value: unknown): Field[] {
  if (value === undefined) return []
  if (value === null || typeof value !== 'object') return [[name, String(value ?? '')]]
  const fields = Object.entries(value).flatMap(([key, part]) => fieldsOf(`${name}[${key}]`, part))
  return fields.length > 0 ? fields : [[name, '']]
}
