/*
 * Checks in a real WebKit window that each step back uncovers just the page below. A virtual
 * screen comes up first, then the driver on it, then a session, since each needs what the one
 * before reports: a display number, a port that answers, a session id. The test then works through
 * the one function that openWebKit returns.
 */
import { type ChildProcess, spawn } from 'node:child_process'
import { once } from 'node:events'
import { createServer } from 'node:net'
import { expect, inject, onTestFinished, test } from 'vitest'
import { hasWebKit } from '../scripts/machine.mjs'

/** Starts a program that ends with the test, as does all that it starts. */
function start(command: string, args: string[], DISPLAY?: string): ChildProcess {
  const env = { ...process.env, DISPLAY, GDK_BACKEND: 'x11' }
  // A detached program leads a process group of its own, so the negative pid below ends its
  // children too. The fourth stdio entry is descriptor 3, where Xvfb writes its display number.
  const program = spawn(command, args, { detached: true, stdio: ['ignore', 'ignore', 'ignore', 'pipe'], env })
  onTestFinished(() => void process.kill(-program.pid!))
  return program
}

async function freePort(): Promise<number> {
  const server = createServer().listen(0, '127.0.0.1')
  await once(server, 'listening')
  const { port } = server.address() as { port: number }
  // Port 0 let the system choose a free port. It has to be given back before the driver can listen
  // there.
  server.close()
  return port
}

/** A window of WebKit, the engine of every iPhone. Answers how to send it commands of WebDriver. */
async function openWebKit() {
  const screen = start('Xvfb', ['-displayfd', '3', '-nolisten', 'tcp'])
  const [display] = await once(screen.stdio[3]!, 'data')
  const port = await freePort()
  start('WebKitWebDriver', [`--port=${port}`], `:${String(display).trim()}`)

  async function send(path: string, body: object) {
    const reply = await fetch(`http://127.0.0.1:${port}/session${path}`, { method: 'POST', body: JSON.stringify(body) })
    const { value } = await reply.json()
    if (!reply.ok) throw new Error(value.message)
    return value
  }
  await expect.poll(() => fetch(`http://127.0.0.1:${port}/status`).then(({ ok }) => ok)).toBe(true)
  const { sessionId } = await send('', { capabilities: {} })
  return (command: string, body = {}) => send(`/${sessionId}/${command}`, body)
}

test.skipIf(!hasWebKit())('the back gesture of an iPhone closes one page, however late that opened', async () => {
  const send = await openWebKit()
  const find = (text: string) =>
    send('element', { using: 'xpath', value: `//*[not(*) and normalize-space()='${text}']` })
  const run = (script: string, ...args: unknown[]) => send('execute/sync', { script, args })
  const tap = (origin: object) => {
    const steps = ['pointerMove', 'pointerDown', 'pointerUp']
    // With an element as origin, WebDriver counts from its centre, so 0, 0 hits its middle.
    const actions = steps.map((type) => ({ type, origin, x: 0, y: 0, button: 0 }))
    return send('actions', { actions: [{ type: 'pointer', id: 'finger', actions }] })
  }
  const title = () => run('return document.title')
  // An element search now retries for up to 20 s, so find needs no polling.
  await send('timeouts', { implicit: 20_000 })
  await send('url', { url: `${inject('origin')}/kit.html?PageShell` })
  await tap(await find('列表'))
  await expect.poll(title).toBe('电梯列表')

  // WebKit trusts what a page does within 10 s after a tap. The taps of a script are none.
  await new Promise((resolve) => setTimeout(resolve, 10_500))
  for (const text of ['1 号电梯', '相邻的 2 号电梯']) {
    await run('arguments[0].click()', await find(text))
  }
  await expect.poll(title).toBe('2 号电梯')
  for (const below of ['1 号电梯', '电梯列表']) {
    await send('back')
    await expect.poll(title).toBe(below)
  }
})
