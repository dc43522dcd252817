import { createServer, type IncomingMessage, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { Readable } from 'node:stream'
import { setTimeout as wait } from 'node:timers/promises'
import { readRequest } from '@server/request'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { fileOfPath, makeTempPath } from './files'
import { download, requestFunctions } from './http'

const { default: request, upload } = requestFunctions

let answer: (response: ServerResponse, message: IncomingMessage) => void
const server = createServer((message, response) => answer(response, message))
let address = ''

beforeAll(async () => {
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))
  address = `http://127.0.0.1:${(server.address() as AddressInfo).port}/reports/may.pdf?size=2`
  const { happyDOM } = window as unknown as { happyDOM: { setURL(url: string): void } }
  happyDOM.setURL(address)
})

afterAll(() => {
  server.closeAllConnections()
  server.close()
})

function replyWith(statusCode: number, text: string) {
  answer = (response) => response.writeHead(statusCode).end(text)
}

test.each([
  [200, '{"code":1,"data":[]}', true, { code: 1, data: [] }, 'ok'],
  [400, '{"code":0,"msg":"登录已过期"}', false, { code: 0, msg: '登录已过期' }, 'ok'],
  [403, '{"code":0,"msg":"权限不足"}', false, { code: 0, msg: '权限不足' }, 'ok'],
  [502, '{"code":0}', false, { code: 0 }, 'fail undefined'],
  [200, '<html>', true, '<html>', 'fail undefined'],
])('an answer of %i with %s', async (statusCode, text, isSuccess, response, outcome) => {
  replyWith(statusCode, text)
  const raw = [{ data: response, statusCode, errMsg: `uploadFile:${outcome}` }]
  expect(await upload(address)).toEqual({ isSuccess, response, statusCode, raw })
})

test('a call sends its data whole', async () => {
  const received = vi.fn()
  answer = async (response, message) => {
    received(await read(message), message.headers.token)
    response.end('{}')
  }
  const data = { filter: { _scope: 'all' }, ids: [1, null] }
  await request(address, data, { request: { header: { Token: 'token-1' } } })
  expect(received).toHaveBeenCalledWith({ data, files: [] }, 'token-1')

  const uri = makeTempPath(new Blob(['picture'], { type: 'image/png' }), 'machine room.png')
  await upload(address, { kind: { id: '3' } }, {}, [{ name: 'file[]', uri }])
  const [{ data: fields, files }] = received.mock.lastCall!
  expect(fields).toEqual({ kind: { id: '3' } })
  expect(files).toMatchObject([{ name: 'machine room.png', type: 'image/png' }])
  expect(await files[0].text()).toBe('picture')
})

function read(message: IncomingMessage) {
  const headers = message.headers as Record<string, string>
  const body = Readable.toWeb(message)
  return readRequest(new Request(address, { method: 'POST', headers, body, duplex: 'half' } as RequestInit))
}

test.each<[string, typeof answer, string]>([
  ['never answers', () => {}, 'uploadFile:fail timeout'],
  ['cuts the connection', (response) => response.destroy(), 'uploadFile:fail undefined'],
])('a server that %s', async (_name, react, errMsg) => {
  answer = react
  const failure = { isSuccess: false, statusCode: 0, raw: [{ errMsg }] }
  const config = { request: { timeout: 100 } }
  expect(await upload(address, {}, config)).toMatchObject(failure)
  await expect(upload(address, {}, config, [], true)).rejects.toMatchObject(failure)
})

test('a long transfer goes on while something arrives', async () => {
  answer = async (response) => {
    for (const part of '{"code":1}') {
      response.write(part)
      await wait(300)
    }
    response.end()
  }
  expect((await request(address, {}, { request: { timeout: 2500 } })).response).toEqual({ code: 1 })
})

test('a file that is gone is no lost connection, and nothing is sent without it', async () => {
  answer = vi.fn()
  const { raw } = await upload(address, {}, {}, [{ name: 'file[]', uri: 'blob:gone' }])
  expect(raw[0].errMsg).toBe('uploadFile:fail not sent')
  expect(answer).not.toHaveBeenCalled()
})

test('a download becomes a file under its own name, an error page does not', async () => {
  replyWith(200, 'report')
  const file = await fileOfPath((await download(address)).tempFilePath!)
  expect([file.name, await file.text()]).toEqual(['may.pdf', 'report'])

  replyWith(404, 'nothing here')
  expect(await download(address)).not.toHaveProperty('tempFilePath')
})
