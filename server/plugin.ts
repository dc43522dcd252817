import type { IncomingMessage, ServerResponse } from 'node:http'
import { Readable } from 'node:stream'
import { type Connect, defaultAllowedOrigins, type Plugin, runnerImport } from 'vite'
import { shortcuts } from './menus.ts'

/** The app keeps the shortcuts of the home page on the phone, where a newcomer's would be empty. */
const firstShortcuts = `localStorage['quorvel/helpers/persistedState/pages/index/index/quickAccess'] ??=
  '${JSON.stringify({ state: { selected: shortcuts }, created: 0, latest: 0 })}'`

type Handler = (request: Request) => Promise<Response>

const serverPaths = '^/(weixin|v5|v6|index/app|upload|documents|tiles)/|^/privacyPolicy.html$'
const standInPaths = `${serverPaths}|^/stand-in/fault$`

/** The phone package calls from https://localhost on Android, which the default covers, and from this on iOS. */
const cors = { origin: [defaultAllowedOrigins, 'capacitor://localhost'] }

/**
 * Answers the paths of the company's server in the development and the preview server, or hands them on to the
 * server that SERVER_ORIGIN names. An edited stand-in answers the next call without a restart.
 */
export function standInServer(): Plugin {
  const target = process.env.SERVER_ORIGIN
  if (target) {
    const proxy = { [serverPaths]: { target, changeOrigin: true } }
    return { name: 'company-server', config: () => ({ server: { proxy }, preview: { proxy } }) }
  }
  return {
    name: 'stand-in-server',
    config: () => ({ server: { cors }, preview: { cors } }),
    transformIndexHtml: (_html, { server }) => (server ? [{ tag: 'script', children: firstShortcuts }] : []),
    configureServer(server) {
      server.middlewares.use(answer(standInPaths, async () => (await server.ssrLoadModule('/server/index.ts')).handle))
    },
    configurePreviewServer(server) {
      const loaded = runnerImport<{ handle: Handler }>('./server/index.ts')
      server.middlewares.use(answer(standInPaths, async () => (await loaded).module.handle))
    },
  }
}

function answer(paths: string, load: () => Promise<Handler>): Connect.NextHandleFunction {
  return async (message, response, next) => {
    if (!new RegExp(paths).test(message.url ?? '')) return next()
    try {
      const handle = await load()
      const { status, headers, body } = await handle(toRequest(message))
      response.writeHead(status, Object.fromEntries(headers))
      if (body) Readable.fromWeb(body as never).pipe(response)
      else response.end()
    } catch (error) {
      if (error instanceof Error && error.cause === 'cut connection') cut(response)
      else next(error)
    }
  }
}

function toRequest(message: IncomingMessage): Request {
  const { method, headers, url } = message
  const body = method === 'GET' || method === 'HEAD' ? undefined : Readable.toWeb(message)
  return new Request(`http://${headers.host}${url}`, { method, headers, body, duplex: 'half' } as RequestInit)
}

/** Browsers quietly repeat a call whose connection ends without any answer, so this one ends within the answer. */
function cut(response: ServerResponse): void {
  response.writeHead(200, { 'content-length': 100 })
  response.write('{', () => response.destroy())
}
