import type { GeolocationAnswer } from '@/api/common'
import type { Place } from './LocationModal/types'

/** The places that the server has found. */
export function placesOf(answer?: GeolocationAnswer): Place[] {
  return (answer?.pois ?? []).flatMap(({ name = '', address, location }, index) => {
    const [lng, lat] = location?.split(',').map(Number) ?? []
    if (!lng || !lat) return []
    return { id: index + 1, name, address: addressText(address), location: { lat, lng, type: 'autonavi' } }
  })
}

/** The map service answers an empty list when it knows none. */
export function addressText(address: unknown): string {
  return typeof address === 'string' ? address : ''
}
