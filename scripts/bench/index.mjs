// Shows how fast the production build is, beside plain pages of the same control kit. It judges nothing.
// Each file in measurements/ gives some rows; `npm run bench -- lists` runs the files with that word in their name.
import { readdirSync } from 'node:fs'
import { installChromium, installPackages } from '../machine.mjs'

installPackages()
installChromium()
// Else the first server started here turns the later builds into development builds.
process.env.NODE_ENV = 'production'
const { closePhones, middle } = await import('./phone.mjs')

const usualRounds = Number(process.env.ROUNDS ?? 5)
const words = process.argv.slice(2)
const files = readdirSync(new URL('measurements', import.meta.url)).filter(
  (file) => words.length === 0 || words.some((word) => file.includes(word)),
)

const rounded = (number) => Number(number.toFixed(number < 100 ? 1 : 0))

for (const file of files) {
  process.stdout.write(`\n${file.replace('.mjs', '')} …\n`)
  /** Answers `{ 'name, unit (aim)': [figure of the app, figure of the plain page if there is one] }`. */
  const { default: measure, rounds = usualRounds } = await import(`./measurements/${file}`)
  const [results, table] = [[], {}]
  for (let round = 0; round < rounds; round++) {
    results.push(await measure())
    await closePhones()
  }
  for (const [name, figures] of Object.entries(results[0])) {
    const [app, plain] = figures.map((_, column) => middle(results.map((result) => result[name][column])))
    table[name] = { Quorvel: rounded(app), ...(plain && { plain: rounded(plain), times: rounded(app / plain) }) }
  }
  console.table(table)
}
process.exit()
