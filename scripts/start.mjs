/*
 * Starts the development server. Vite is imported dynamically because a static import would be
 * resolved before installPackages had run.
 */
import { installPackages } from './machine.mjs'

installPackages()
const { createServer } = await import('vite')
const server = await createServer()
await server.listen()
server.printUrls()
if (!process.env.SERVER_ORIGIN) {
  console.log(`
  Sign in with the password quorvel as
    13800000001                the manager, who sees everything
    13800000002 … 13800000004  technicians
    13800000005                the storekeeper`)
}
