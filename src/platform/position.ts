import { invoke } from './invoke'

export interface Position {
  latitude: number
  longitude: number
  /** In metres. */
  accuracy?: number
}

/** Inside China the position is in GCJ-02, as the maps there want it. */
export function getPosition(options: { type: 'gcj02'; highAccuracy: boolean }): Promise<Position> {
  return invoke('getPosition', options, async ({ highAccuracy }) => {
    const [coords, { default: gcoord }] = await Promise.all([receiver.locate(highAccuracy), import('gcoord')])
    const [longitude, latitude] = gcoord.transform([coords.longitude, coords.latitude], gcoord.WGS84, gcoord.GCJ02)
    return { latitude, longitude, accuracy: coords.accuracy }
  })
}

/** Answers in WGS84, as satellites do. The phone package asks the system. */
export const receiver = {
  locate: (enableHighAccuracy: boolean) =>
    new Promise<Position>((resolve, reject) => {
      const options = { enableHighAccuracy, timeout: 60_000 }
      navigator.geolocation.getCurrentPosition(({ coords }) => resolve(coords), reject, options)
    }),
}
