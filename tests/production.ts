import { preview } from 'vite'
import { beforeAll } from 'vitest'

/** Serves what `npm run build` has written, beside the stand-in server, while the tests of a file run. */
export function productionBuild(): { origin: string } {
  const build = { origin: '' }
  beforeAll(async () => {
    const server = await preview({ preview: { port: 0 } })
    build.origin = server.resolvedUrls!.local[0]!
    return () => server.close()
  })
  return build
}
