import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'

/** Changes the files of a generated project. */
export function editorOf(folder) {
  const read = (file) => readFileSync(join(folder, file), 'utf8')

  function write(file, content) {
    mkdirSync(dirname(join(folder, file)), { recursive: true })
    writeFileSync(join(folder, file), content)
  }

  /** In `to`, $& stands for `from`. Throws when a new template no longer has that text. */
  function replace(file, from, to) {
    if (!read(file).includes(from)) throw new Error(`${file} has no "${from}"`)
    write(file, read(file).replaceAll(from, to))
  }

  return { read, write, replace }
}
