// How far the user is from the places where signing counts.
import type { SignGpsReport, SignPlace } from '@/api/office/signRecords'

export interface Point {
  lat: number
  lng: number
}

export interface SignPlaceDistance {
  item: SignPlace
  location: Point
  /** Metres */
  distance: number
  inRange: boolean
}

export interface SignPosition {
  amap: Point
  address?: string
  updateTime: number
  /** The places that hold the position come first, then the nearer ones. */
  places: SignPlaceDistance[]
}

const earthRadius = 6378137
const radians = (degrees: number) => (degrees * Math.PI) / 180

function metresBetween(a: Point, b: Point): number {
  const haversine = (degrees: number) => Math.sin(radians(degrees) / 2) ** 2
  const across = Math.cos(radians(a.lat)) * Math.cos(radians(b.lat)) * haversine(a.lng - b.lng)
  return 2 * Math.asin(Math.sqrt(haversine(a.lat - b.lat) + across)) * earthRadius
}

/** Places without coordinates are left out. */
export function rankSignPlaces(places: readonly SignPlace[], position: Point): SignPlaceDistance[] {
  return places
    .flatMap((item) => {
      const [lng, lat] = item.location?.map(Number) ?? []
      if (!lng || !lat) return []
      const distance = metresBetween(position, { lat, lng })
      return { item, location: { lat, lng }, distance, inRange: Number(item.radius) >= distance }
    })
    .sort((a, b) => Number(b.inRange) - Number(a.inRange) || a.distance - b.distance)
}

export function gpsReport({ amap: { lng, lat }, address, updateTime, places: [closest] }: SignPosition): string {
  const place = closest?.item
  const report: SignGpsReport = {
    lng,
    lat,
    address,
    distance: closest ? Math.floor(closest.distance) : null,
    inRange: closest?.inRange ? 1 : 0,
    time: updateTime,
    relative: { name: place?.name, location: closest?.location, address: place?.address, radius: place?.radius },
  }
  return JSON.stringify(report)
}

/** Rounded down: 999m, 1.2km */
export function distanceText(metres: number): string {
  return metres < 1000 ? `${Math.floor(metres)}m` : `${Math.floor(metres / 100) / 10}km`
}
