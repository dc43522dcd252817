// Plays the native side of a phone, behind Capacitor's own bridge script.
import { readFileSync } from 'node:fs'
import type { Page } from 'playwright-core'
import { expect, onTestFinished } from 'vitest'
import { openApp } from '../../tests/browser'
import { pluginHeaders, type System } from './plugins'

// biome-ignore lint/suspicious/noExplicitAny: each plugin has options of its own
type Options = Record<string, any>
type Answers = Record<string, (options: Options) => unknown>

interface Call {
  callbackId: string
  pluginId: string
  methodName: string
  options: Options
}

const systems = {
  android: {
    userAgent: 'Mozilla/5.0 (Linux; Android 13; wv) AppleWebKit/537.36 Chrome/120.0.0.0 Mobile Safari/537.36',
    bridge: 'android/capacitor/src/main/assets/native-bridge.js',
    door: 'window.androidBridge = { postMessage: (text) => void toNative(text) }',
  },
  ios: {
    userAgent: 'Mozilla/5.0 (iPhone; CPU iPhone OS 17_5 like Mac OS X) AppleWebKit/605.1.15 Mobile/15E148',
    bridge: 'ios/Capacitor/Capacitor/assets/native-bridge.js',
    door: 'window.webkit = { messageHandlers: { bridge: { postMessage: (call) => void toNative(JSON.stringify(call)) } } }',
  },
}

const appOrigin = 'http://localhost'

export const never = () => new Promise(() => {})
export const refuse = (message: string, code?: string) => () => Promise.reject({ message, code })

/** Android's camera writes to the app's own folder on the shared storage. */
export const sharedFolder = 'file:///storage/emulated/0/Android/data/cn.example.lifts/files'
const folderOf = (directory: string) => (directory === 'EXTERNAL' ? sharedFolder : `file:///${directory}`)

/** Answers the calls of the file plugin from files in memory, by their URI. */
function fileAnswers(disk: Map<string, Buffer>): Answers {
  const uriOf = (path: string, directory?: string) => (directory ? `${folderOf(directory)}/${encodeURI(path)}` : path)
  function read(uri: string): Buffer {
    if (!disk.has(uri)) throw { message: 'File does not exist', code: 'OS-PLUG-FILE-0008' }
    return disk.get(uri)!
  }
  return {
    'Filesystem.getUri': ({ path, directory }) => ({ uri: uriOf(path, directory) }),
    'Filesystem.stat': ({ path, directory }) => ({
      uri: uriOf(path, directory),
      size: read(uriOf(path, directory)).length,
    }),
    'Filesystem.readFile': ({ path, directory, encoding = 'base64' }) => ({
      data: read(uriOf(path, directory)).toString(encoding),
    }),
    'Filesystem.writeFile': ({ path, directory, data, encoding = 'base64' }) =>
      void disk.set(uriOf(path, directory), Buffer.from(data, encoding)),
    'Filesystem.copy': ({ from, directory, to, toDirectory = directory }) =>
      void disk.set(uriOf(to, toDirectory), read(uriOf(from, directory))),
    'Filesystem.deleteFile': ({ path, directory }) => {
      if (path.startsWith(sharedFolder)) throw { message: 'User denied permission request', code: 'OS-PLUG-FILE-0007' }
      disk.delete(uriOf(path, directory))
    },
    'Filesystem.readdir': ({ path, directory }) => {
      const start = `${uriOf(path, directory)}/`
      const inside = [...disk.keys()].filter((uri) => uri.startsWith(start))
      return { files: inside.map((uri) => ({ name: uri.slice(start.length) })) }
    },
  }
}

/** A phone with the app on it. What `answers` doesn't name succeeds without an answer. */
export function makePhone(system: System = 'android') {
  const headers = pluginHeaders(system)
  const disk = new Map<string, Buffer>()
  const calls: Call[] = []
  const unknownCalls: string[] = []
  const answers: Answers = {
    ...fileAnswers(disk),
    'Network.getStatus': () => ({ connected: true, connectionType: 'wifi' }),
    'Geolocation.getCurrentPosition': () => ({ coords: { latitude: 30.2764, longitude: 120.1255, accuracy: 5 } }),
    'CapacitorWechat.isInstalled': () => ({ installed: true }),
  }
  let listeners: Call[] = []
  /** Events that wait for their first listener, as the result of the camera and a tapped notification do */
  const retained = new Map<string, object>()
  let app: Page

  onTestFinished(() => expect(unknownCalls).toEqual([]))

  const eventOf = ({ pluginId, options }: Call) => `${pluginId}.${options.eventName}`

  async function reply(page: Page, { options: _, ...call }: Call, result: object): Promise<void> {
    await page.evaluate(`Capacitor.fromNative(${JSON.stringify({ ...call, ...result })})`).catch(() => {})
  }

  async function emit(event: string, data: object = {}): Promise<void> {
    const hearing = listeners.filter((listener) => eventOf(listener) === event)
    if (hearing.length === 0) retained.set(event, data)
    for (const listener of hearing) await reply(app, listener, { success: true, save: true, data })
  }

  async function receive(page: Page, call: Call): Promise<void> {
    const { pluginId, methodName, options } = call
    if (pluginId === 'Console') return
    const plugin = headers.find(({ name }) => name === pluginId)
    if (!plugin?.methods.some(({ name }) => name === methodName)) unknownCalls.push(`${pluginId}.${methodName}`)
    calls.push(call)

    if (methodName === 'addListener') {
      listeners.push(call)
      const waiting = retained.get(eventOf(call))
      if (retained.delete(eventOf(call))) await emit(eventOf(call), waiting)
    } else if (methodName === 'removeListener') {
      listeners = listeners.filter(({ callbackId }) => callbackId !== options.callbackId)
    } else {
      try {
        await reply(page, call, { success: true, data: await answers[`${pluginId}.${methodName}`]?.(options) })
      } catch (error) {
        await reply(page, call, { success: false, error })
      }
    }
  }

  /** Ends the app without warning. The system clears all that the web view has stored, too. */
  async function kill(): Promise<void> {
    listeners = []
    await app?.context().close()
  }

  async function start(): Promise<Page> {
    await kill()
    const { userAgent, bridge, door } = systems[system]
    const page = await openApp('about:blank', { userAgent })
    app = page
    // The app sends no cookie to another origin, so the test's own calls must not name a sandbox either.
    await page.context().clearCookies()
    await page.clock.install()
    await page.exposeFunction('toNative', (text: string) => void receive(page, JSON.parse(text)))
    await page.route(`${appOrigin}/_capacitor_file_/**`, (route) => {
      const body = disk.get(route.request().url().replace(`${appOrigin}/_capacitor_file_`, 'file://'))
      return route.fulfill({ status: body ? 200 : 404, body })
    })
    // As on an old phone, every frame has the door.
    await page.addInitScript(`${door}
      if (window === top) {
        window.WEBVIEW_SERVER_URL = '${appOrigin}'
        window.Capacitor = { Plugins: {}, PluginHeaders: ${JSON.stringify(headers)} }
        window.prompt = () => 'false'
        delete window.speechSynthesis
        ${readFileSync(`phone/node_modules/@capacitor/${bridge}`, 'utf8')}
      }`)
    await page.goto(appOrigin)
    return page
  }

  /** The options of each call of "Plugin.method" so far */
  const asked = (name: string) =>
    calls.filter(({ pluginId, methodName }) => `${pluginId}.${methodName}` === name).map(({ options }) => options)

  return { disk, calls, answers, asked, emit, start, kill }
}

export type Phone = ReturnType<typeof makePhone>
