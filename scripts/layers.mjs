// Part of `npm run lint`: the rules of the house that no compiler knows.
import { readdirSync, readFileSync } from 'node:fs'
import { basename, posix, sep } from 'node:path'

const layers = 'app pages features components mixins services stores api utils platform config'.split(' ')
/** All of the server that the kit may know: the rest is business. */
const callsOfTheKit = 'createAPI derivedCalls doubts untilAnswered writeOnce writes common'
  .split(' ')
  .map((name) => `api/${name}`)

const files = readdirSync('src', { recursive: true })
  .map((file) => file.replaceAll(sep, '/'))
  .filter((file) => /\.(ts|vue)$/.test(file) && file.includes('/'))

function brokenRule(file, path) {
  const [layer, area] = file.split('/')
  const [itsLayer, itsArea] = path.split('/')
  if (layers.indexOf(itsLayer) < layers.indexOf(layer)) return `imports go one way only: ${layers.join(' → ')}`
  if (layer === 'pages' && itsLayer === 'pages' && area !== itsArea) return 'what areas share stands in features/'
  if (layer === 'components' && itsLayer === 'api' && !callsOfTheKit.includes(path)) return 'the kit knows no business'
}

function wrongImports(file) {
  const imports = readFileSync(`src/${file}`, 'utf8').matchAll(/(?:from|import)\s*\(?\s*'(@\/|\.\.?\/)([^']+)'/g)
  return [...imports].flatMap(([, start, rest]) => {
    const path = start === '@/' ? rest : posix.join(file, '..', start, rest)
    const rule = brokenRule(file, path)
    return rule ? `src/${file} imports ${path}: ${rule}` : []
  })
}

/** Templates find the kit by name, so of two components of one name one would silently win. */
function namesakes() {
  const shared = files.filter((file) => /^(components|features)\/.*\.vue$/.test(file))
  const name = (file) => basename(file).toLowerCase()
  return shared.flatMap((file) => {
    const first = shared.find((other) => name(other) === name(file))
    return first === file ? [] : `src/${file} has the name of src/${first}`
  })
}

const wrong = [...files.flatMap(wrongImports), ...namesakes()]
if (wrong.length) {
  console.error(wrong.join('\n'))
  process.exitCode = 1
}
