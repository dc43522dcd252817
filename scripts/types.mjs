// Part of `npm run types`: lists anew the components that templates use without an import.
import { rmSync } from 'node:fs'
import { resolveConfig } from 'vite'

rmSync('src/components.d.ts', { force: true })
await resolveConfig({}, 'build')
