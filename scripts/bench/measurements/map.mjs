/*
 * Answers the map's call with made-up elevators, times the page until its tile canvas is there,
 * then drags the map from inside the page and reads two figures from the sorted frame lengths.
 */
import { newPhone, topPage } from '../phone.mjs'

const count = 2000
/**
 * Fifty to a column: place 0 lies at 30.17, 120.09, place 49 at 30.366 on the same longitude, and
 * place 50 begins the next column at 120.0933.
 */
const elevator = Array.from({ length: count }, (_, place) => ({
  id: String(place),
  gps: { location: { lat: 30.17 + (place % 50) / 250, lng: 120.09 + Math.floor(place / 50) / 300 } },
}))

/** Runs in the page: drags the map for 120 frames, and answers their lengths, the shortest first. */
async function drag() {
  const map = document.querySelector('.leaflet-container')
  const move = (type, clientY) =>
    map.dispatchEvent(new MouseEvent(type, { bubbles: true, clientX: 200, clientY, which: 1 }))
  const frames = []
  move('mousedown', 400)
  // The first frame only gives the starting time, so 120 lengths need 121 frames.
  for (let last = await new Promise(requestAnimationFrame); frames.length < 120; ) {
    move('mousemove', 400 + 300 * Math.sin(frames.length / 20))
    const time = await new Promise(requestAnimationFrame)
    frames.push(time - last)
    last = time
  }
  move('mouseup', 400)
  return frames.sort((a, b) => a - b)
}

export default async function measure() {
  const phone = await newPhone()
  await phone.signIn()
  const json = { code: 1, data: { all: { elevator }, filter: { elevator } } }
  await phone.page.route('**/videru.location/getList', (route) => route.fulfill({ json }))
  const opening = await phone.open('/pages/statistics/location/index', `${topPage} canvas.leaflet-tile`)
  await phone.pause()
  // Of the 120 sorted lengths, place 60 is the middle, and only five longer ones follow place 114.
  const frames = await phone.page.evaluate(drag)
  return {
    'first map with 2,000 markers, ms': [opening],
    'dragging it, middle frame, ms (17)': [frames[60]],
    'dragging it, slowest frame in twenty, ms': [frames[114]],
  }
}
