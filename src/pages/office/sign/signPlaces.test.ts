import { expect, test } from 'vitest'
import type { SignPlace } from '@/api/office/signRecords'
import { distanceText, gpsReport, rankSignPlaces } from './signPlaces'

const amap = { lat: 30, lng: 120 }
const reportAmong = (places: SignPlace[]) =>
  JSON.parse(gpsReport({ amap, address: '文三路', updateTime: 7, places: rankSignPlaces(places, amap) }))

test('a place that holds the position comes before a nearer one that does not', () => {
  const near = { name: '近', location: [120, 30.001], radius: 50 }
  const wide = { name: '远', location: ['120', '30.01'], radius: '1200' }
  expect(reportAmong([{ name: '无坐标', radius: 9 }, near, wide])).toMatchObject({
    distance: 1113,
    inRange: 1,
    relative: { name: '远', location: { lat: 30.01, lng: 120 }, radius: '1200' },
  })
  expect(reportAmong([{ ...wide, radius: 1113 }, near])).toMatchObject({ distance: 111, inRange: 0 })
})

test('a rule without places still signs', () => {
  expect(reportAmong([])).toEqual({ ...amap, address: '文三路', distance: null, inRange: 0, time: 7, relative: {} })
})

test('distances are rounded down', () => {
  expect([999.9, 1000, 1299].map(distanceText)).toEqual(['999m', '1km', '1.2km'])
})
