// Part of `npm run types`: lists anew the components that templates use without an import, and what the pages declare.
import { existsSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { resolveConfig } from 'vite'

rmSync('src/components.d.ts', { force: true })
await resolveConfig({}, 'build')

/** A page that declares nothing takes no query and gives no replies. */
function openingOf(path) {
  const declares = /^export (type|interface) (\{[^}]*)?\bOpening\b/m.test(readFileSync(`src/${path}.vue`, 'utf8'))
  return declares ? `import('./${path}.vue').Opening` : 'object'
}

const openings = readFileSync('src/config/pages.ts', 'utf8')
  .match(/(?<=^ {2}')pages\/[^']+(?=':)/gm)
  .filter((path) => existsSync(`src/${path}.vue`))
  .map((path) => `    '${path}': ${openingOf(path)}`)

writeFileSync(
  'src/openings.d.ts',
  `// Written by \`npm run types\`.
export {}
declare module '@/platform/shell/opening' {
  interface PageOpenings {
${openings.join('\n')}
  }
}
`,
)
