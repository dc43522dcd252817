/*
 * Runs the project's checks one after another as npm scripts, and prints for each how many tests
 * passed and failed and at last the sum. Packages and browsers come first, since the steps need
 * them. A failing step doesn't stop the next ones; it shows its output and sets the exit code at
 * the end.
 */
import { spawnSync } from 'node:child_process'
import { installChromium, installPackages, installWebKit } from './machine.mjs'

const steps = {
  Lint: 'lint',
  Types: 'types',
  'Unit tests': 'unit',
  'Production build': 'build',
  'Browser tests': 'browser',
  'Types of the phone package': 'phone:types',
  'Phone package': 'phone:test',
}
const total = { passed: 0, failed: 0 }

installPackages()
installPackages('phone')
installChromium()
installWebKit()
for (const [title, script] of Object.entries(steps)) {
  process.stdout.write(`${title} … `)
  const start = Date.now()
  const { status, stdout, stderr } = spawnSync(`npm run --silent ${script}`, {
    shell: true,
    encoding: 'utf8',
    env: { ...process.env, NO_COLOR: '1' },
    maxBuffer: Infinity,
  })
  // A test run tells how many; any other step counts as one.
  const count = (result) => Number(stdout.match(`\\n *Tests .*?(\\d+) ${result}`)?.[1] ?? 0)
  // The exit status decides: a lint error without a count gives 0 passed, 1 failed.
  const failed = status === 0 ? 0 : count('failed') || 1
  const passed = count('passed') || 1 - Math.min(failed, 1)
  total.passed += passed
  total.failed += failed
  console.log(`${passed} passed, ${failed} failed, ${((Date.now() - start) / 1000).toFixed(1)} s`)
  if (failed) console.log(stdout + stderr)
}
console.log(`${total.passed} passed, ${total.failed} failed`)
process.exitCode = total.failed ? 1 : 0
