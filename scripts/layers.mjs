// Part of `npm run lint`: a folder of src/ imports only from itself and from the folders to its right.
import { readdirSync, readFileSync } from 'node:fs'
import { join, normalize, sep } from 'node:path'

const layers = ['app', 'pages', 'components', 'mixins', 'services', 'stores', 'api', 'utils', 'platform', 'config']

function wrongImports(file) {
  const [layer] = file.split(sep)
  const imports = readFileSync(join('src', file), 'utf8').matchAll(/(?:from|import)\s*\(?\s*'(@\/|\.\.?\/)([^']+)'/g)
  return [...imports]
    .map(([, start, path]) => (start === '@/' ? normalize(path) : join(file, '..', start, path)))
    .filter((path) => layers.indexOf(path.split(sep)[0]) < layers.indexOf(layer))
    .map((path) => `src/${file} imports ${path}`)
}

const wrong = readdirSync('src', { recursive: true })
  .filter((file) => /\.(ts|vue)$/.test(file) && file.includes(sep))
  .flatMap(wrongImports)
if (wrong.length) {
  console.error(`${wrong.join('\n')}\nImports go one way only: ${layers.join(' → ')}`)
  process.exitCode = 1
}
