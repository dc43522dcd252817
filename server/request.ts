// biome-ignore lint/suspicious/noExplicitAny: what a call sends is known only to the operation that reads it
export type Fields = Record<string, any>

/** The fields and files of a call, whether it came as JSON or as a form. */
export async function readRequest(request: Request): Promise<{ data: Fields; files: File[] }> {
  if (request.headers.get('content-type')?.startsWith('multipart/')) return readForm(await request.formData())
  const text = await request.text()
  return { data: text ? JSON.parse(text) : {}, files: [] }
}

function readForm(form: FormData): { data: Fields; files: File[] } {
  const data: Fields = {}
  const files: File[] = []
  for (const [name, value] of form) {
    if (typeof value === 'string') put(data, name, value)
    else files.push(value)
  }
  return { data, files }
}

/** "filter[plot][id]" and "ids[0]" are places in nested records and lists. */
function put(data: Fields, name: string, value: string): void {
  const path = name.replaceAll(']', '').split('[')
  const last = path.pop()!
  let place = data
  path.forEach((step, index) => {
    const next = path[index + 1] ?? last
    if (!Object.hasOwn(place, step)) place[step] = /^\d*$/.test(next) ? [] : {}
    place = place[step]
  })
  place[last === '' ? place.length : last] = value
}
