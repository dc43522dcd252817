// A plugin may refuse, and it may never answer. Nothing in the app waits for one for ever.
import { App } from '@capacitor/app'

/** For calls that need nothing of the user. The limit is in milliseconds. */
export function inTime<Answer>(call: Promise<Answer>, limit = 10_000): Promise<Answer> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(reject, limit, new Error('The phone does not answer'))
    call.then(resolve, reject).finally(() => clearTimeout(timer))
  })
}

/** For calls that lead into another app. Whoever comes back from it without an answer has cancelled. */
export function untilReturn<Answer>(call: Promise<Answer>): Promise<Answer> {
  return new Promise((resolve, reject) => {
    const listening = App.addListener('resume', () => setTimeout(reject, 3000, new Error('User cancelled')))
    call.then(resolve, reject).finally(async () => (await listening).remove())
  })
}

/** For calls whose failure changes nothing for the user. */
export function ignore(): void {}
