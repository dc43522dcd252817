/*
 * Mounts the map in the page and checks its pins, the text above them and the notice about missing
 * pictures. The drawing part loads asynchronously, so each test polls for the first pin before it
 * goes on.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, beforeAll, expect, test } from 'vitest'
import MapView from './MapView.vue'
import type { MapMarker } from './marks'

enableAutoUnmount(afterEach)
/** It would load with the first map. */
beforeAll(() => import('./drawMap'))

const pin = { icon: '/static/imgs/marker.png', width: 19, height: 31 }

function mountMap(markers: MapMarker[]) {
  const map = mount(MapView, { props: { center: { lat: 30.27, lng: 120.13 }, markers }, attachTo: document.body })
  const pins = () => map.findAll('.leaflet-marker-icon')
  return { map, pins }
}

test('markers without a position are left out, the others tell their id and show their text as it is', async () => {
  // Read as HTML, the tag would become an element and vanish from the text.
  const text = '翠湖花园\n<img src=x>'
  // `Number('')` is 0, which counts as no position.
  const { map, pins } = mountMap([
    { id: 4, lat: '', lng: '', ...pin },
    { id: 5, lat: '30.27', lng: '120.13', ...pin, text, showsText: true },
  ])
  await expect.poll(pins).toHaveLength(1)
  await pins()[0]!.trigger('click')
  expect(map.emitted('markerTap')).toEqual([[5]])
  // `showsText` keeps the text up without a tap, and the tap before this must not add a second
  // one.
  expect(map.get('[role=tooltip]').text()).toBe(text)

  await map.setProps({ markers: [] })
  expect(pins()).toHaveLength(0)
})

test('without map pictures the markers are there, and the user is told', async () => {
  const { map, pins } = mountMap([{ id: 1, lat: 30.27, lng: 120.13, ...pin }])
  await expect.poll(pins).toHaveLength(1)
  expect(map.get('[role=status]').text()).toContain('地图未能加载，位置仍然可用')
})
