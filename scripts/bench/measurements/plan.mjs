/*
 * Answers the plan's call with 2,000 made-up elevators and times the page at its second opening.
 * Then it counts the lines in the document, to show how many of them are drawn at once.
 */
import { newPhone, topPage } from '../phone.mjs'

const day = 86400
const today = new Date().setHours(0, 0, 0, 0) / 1000

const elevators = Array.from({ length: 2000 }, (_, place) => {
  // Due days run from three days ago to fourteen ahead: place 0 gives -3, place 17 gives 14, and
  // place 18 starts again at -3.
  const nextMaintain = today + ((place % 18) - 3) * day
  return {
    id: `e${place}`,
    plot: { id: `p${place % 125}`, str: `第${place % 125}小区` },
    info: { position: `${place}号梯` },
    clientgroup: { staff: [{ id: `s${place % 40}` }] },
    contract: { space: 15 },
    nextMaintain,
    servicelog: [15, 30].map((days) => ({ time: nextMaintain - days * day, status: true })),
    exceedlog: [],
  }
})
/**
 * Made into text once, ahead of time, so that this work doesn't fall into the measured opening.
 */
const body = JSON.stringify({ code: 1, data: elevators })

export default async function measure() {
  const phone = await newPhone()
  await phone.signIn()
  await phone.page.route('**/getPlanElevators', (route) => route.fulfill({ body, contentType: 'application/json' }))
  const line = `${topPage} .line`
  // The first time brings the files.
  await phone.open('/pages/maintain/index', line)
  await phone.back()
  const time = await phone.open('/pages/maintain/index', line)
  await phone.pause()
  return {
    'plan of 2,000 elevators, files at hand, ms (at most 500)': [time],
    'lines of it that are drawn': [await phone.page.locator(line).count()],
  }
}
