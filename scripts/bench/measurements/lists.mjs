/*
 * Takes one list page through its openings on a single phone, in the app and then in the plain
 * build: on a slow link, with files at hand, idle, and after a restart. Each opening is undone
 * before the next step.
 */
import { besidePlain, usualTime } from '../phone.mjs'

const list = '/pages/basic/wygroup/index'

async function firstTime(phone) {
  await phone.useSlowLink()
  const time = await phone.open(list)
  // Asked before the next `open`, which empties the list of fetched files.
  const { count } = await phone.fetched()
  await phone.useSlowLink(false)
  await phone.back()
  return { time, count }
}

export default () =>
  besidePlain(async (phone) => {
    await phone.signIn()
    const unannounced = await firstTime(phone)
    // `finally` closes the list after each of the five openings and still passes on the time of
    // `open`.
    const again = await usualTime(() => phone.open(list).finally(phone.back))
    await phone.open(list)
    const idle = await phone.idleTime()
    await phone.back()
    await phone.restartWithShortcut('物业')
    return {
      'first list, a shortcut of the home page, on a slow link, ms (as plain)': (await firstTime(phone)).time,
      'the same list without a shortcut, ms': unannounced.time,
      'files that it then waits for': unannounced.count,
      'from the tap to the rows, files at hand, ms (1.4 times plain)': again,
      'idle list, processor ms in a second (under 5)': idle,
    }
  })
