// A plugin may refuse, and it may never answer. Nothing in the app waits for one for ever.
import { App } from '@capacitor/app'
import type { PluginListenerHandle } from '@capacitor/core'

/** For calls that need nothing of the user. The limit is in milliseconds. */
export function inTime<Answer>(call: Promise<Answer>, limit = 10_000): Promise<Answer> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(reject, limit, new Error('The phone does not answer'))
    call.then(resolve, reject).finally(() => clearTimeout(timer))
  })
}

/** For calls that lead into another app. Whoever comes back from it without an answer has cancelled. */
export function untilReturn<Answer>(call: Promise<Answer>): Promise<Answer> {
  let timer: ReturnType<typeof setTimeout> | undefined
  let listening: Promise<PluginListenerHandle>[] = []
  return new Promise<Answer>((resolve, reject) => {
    listening = [
      App.addListener('resume', () => {
        timer = setTimeout(reject, 3000, new Error('User cancelled'))
      }),
      // The way there may lead through this app once more, as when WeChat checks the universal link.
      App.addListener('pause', () => clearTimeout(timer)),
    ]
    call.then(resolve, reject)
  }).finally(() => listening.forEach(stopListening))
}

export function stopListening(listening: Promise<PluginListenerHandle>): void {
  listening.then((listener) => listener.remove()).catch(ignore)
}

/** For calls whose failure changes nothing for the user. */
export function ignore(): void {}
