/*
 * Leaves a list open on the screen and from there opens a record and a form, each twice, keeping
 * the second time. `secondTime` goes back after each opening, since the tap needs the list's
 * cards.
 */
import { card, newPhone, topPage } from '../phone.mjs'

export default async function measure() {
  const phone = await newPhone()
  await phone.signIn()
  await phone.open('/pages/basic/wygroup/index')

  /** The first time brings the files. */
  async function secondTime(open) {
    await open()
    await phone.back()
    const time = await open()
    await phone.back()
    return [time]
  }
  return {
    'from the tap to a record, files at hand, ms': await secondTime(() => phone.tap(card, `${topPage} dl`)),
    'opening a form, files at hand, ms (at most 100)': await secondTime(() =>
      phone.open('/pages/basic/wygroup/form?action=add', `${topPage} input`),
    ),
  }
}
