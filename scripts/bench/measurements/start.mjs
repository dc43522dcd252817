/*
 * Measures a first load up to the sign-in button, then the idle home page, then a cold start that
 * finds the token already stored.
 */
import { besidePlain, home } from '../phone.mjs'

export default () =>
  besidePlain(async (phone) => {
    const usable = await phone.start('[type=submit]')
    // Read before `signIn`, which starts anew and would add the home page's files.
    const { script, stylesheet } = await phone.fetched()
    await phone.signIn()
    const idle = await phone.idleTime()
    await phone.useSlowLink()
    return {
      'script of the first load, kB (at most 90)': script,
      'styles of the first load, kB (at most 35)': stylesheet,
      'first usable page, ms': usable,
      'cold start with a token on a slow link, ms (under 2000)': await phone.start(home),
      'idle home page, % of a core (under 1)': idle / 10,
    }
  })
