import { newPhone, topPage } from '../phone.mjs'

/** A day whose first point is due, whenever this runs: the button's clock ticks. */
function dueDay() {
  const date = new Date().setHours(0, 0, 0, 0) / 1000
  const time = Math.floor(Date.now() / 1000) - date + new Date().getTimezoneOffset() * 60
  const signClass = { space: 60, signTime: [time, time + 7200].map((time) => ({ time, isMust: true })) }
  return { today: { date, signClass, signConfig: { id: '1', name: '维保班' } } }
}

// A round lasts through the half minute after which the position is renewed.
export const rounds = 1

export default async function measure() {
  const phone = await newPhone()
  await phone.signIn()
  await phone.page.route('**/videru.office.sign/prepare', (route) =>
    route.fulfill({ json: { code: 1, data: dueDay() } }),
  )
  const opening = await phone.open('/pages/office/sign/index', `${topPage} button.sign`)
  return {
    'sign page, ms': [opening],
    'sign page with its clock running, % of a core (under 1)': [(await phone.idleTime(30)) / 10],
  }
}
