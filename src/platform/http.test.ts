import { createServer, type IncomingMessage, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { fileOfPath, makeTempPath } from './files'
import { download, requestFunctions } from './http'

const { default: request, upload } = requestFunctions

let answer: (request: IncomingMessage, response: ServerResponse, body: string) => void
const server = createServer(async (request, response) => {
  let body = ''
  for await (const part of request) body += part
  answer(request, response, body)
})
let address = ''

beforeAll(async () => {
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))
  address = `http://127.0.0.1:${(server.address() as AddressInfo).port}`
  // The page and the server it came from
  Object.assign(window, { happyDOM: undefined })
})
afterAll(() => server.close())
