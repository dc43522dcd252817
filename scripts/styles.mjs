// Part of `npm run lint`: finds styles that the oldest web views don't know and that the build can't translate for them.
// Inside of @supports they are welcome.
import { readdirSync, readFileSync } from 'node:fs'

const young =
  /(?<![-\w])(?:(?:row-|column-)?gap|aspect-ratio|translate|scale|rotate): |\boverflow-wrap: anywhere|\b(?:min|max|clamp)\(|:(?:where|has)\(|(?:[^:] |\()env\(|\d[dls]v[hw]\b/

const blank = (text) => text.replace(/[^\n]/g, '')

function youngStyles(file) {
  const source = readFileSync(`src/${file}`, 'utf8')
  const css = file.endsWith('.css') ? source : source.replace(/(?:^|<\/style>)[\s\S]*?(?:<style[^>]*>|$)/g, blank)
  return css
    .replace(/\/\*[\s\S]*?\*\/|@supports[^{]*\{(?:[^{}]*\{[^}]*\})*/g, blank)
    .split('\n')
    .flatMap((line, index) => (young.test(line) ? `src/${file}:${index + 1} ${line.trim()}` : []))
}

const found = readdirSync('src', { recursive: true })
  .filter((file) => /\.(css|vue)$/.test(file))
  .flatMap(youngStyles)
if (found.length) {
  console.error(
    `${found.join('\n')}\nWeb views from Chrome 58 on don't know these styles. For env() there is --safe-bottom, for "anywhere" word-break: break-word.`,
  )
  process.exitCode = 1
}
