/**
 * Keeps uploaded files in memory under the very path it hands out as `url`, so a read needs
 * exactly that path and any other gets a 404.
 */
interface StoredFile {
  id: string
  name: string
  extension: string
  url: string
}

const files = new Map<string, File>()

/** Keeps the file until the server ends and answers its record. */
export function store(file: File): StoredFile {
  const id = crypto.randomUUID()
  // "plan.v2.pdf" splits into "plan.v2" and "pdf"; without a dot the whole name stays and the url
  // ends after the id.
  const dot = file.name.lastIndexOf('.')
  const extension = dot < 0 ? '' : file.name.slice(dot + 1)
  const url = `/upload/${id}${extension && `.${extension}`}`
  files.set(url, file)
  return { id, name: dot < 0 ? file.name : file.name.slice(0, dot), extension, url }
}

export function readUpload(path: string): Response {
  const file = files.get(path)
  if (!file) return new Response(null, { status: 404 })
  return new Response(file, { headers: { 'content-type': file.type, 'content-length': String(file.size) } })
}
