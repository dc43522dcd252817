import type { GeolocationAnswer, Gps } from '@/api/common'
import type { APICall, ServerReply } from '@/api/createAPI'
import type { AlertModalConfig, AnyState } from '@/components/dialog/AlertModal/types'

export interface Place {
  /** 0 is the position that was asked about. */
  id: number
  name: string
  address: string
  location: Gps
}

/** Answers the address of a position, the places near it, and whatever else the caller wants to know of the server. */
export type LocationDataSource = APICall<{ gps: Gps }, GeolocationAnswer>

/** The choice, with what the caller's own content edits */
export interface LocationState extends AnyState {
  selected: Place
}

/** The dialog as it opens */
export interface FoundPlaces extends AlertModalConfig<LocationState> {
  gps: Gps
  pois: Place[]
  response: ServerReply<GeolocationAnswer>
  state: LocationState
}

export interface LocationOptions extends AlertModalConfig<LocationState> {
  /** Asks about this position instead of the phone's own. */
  gps?: Gps
  dataSource?: LocationDataSource
  /** May change the dialog before it opens, or answer another one. */
  afterDataSource?(found: FoundPlaces): FoundPlaces | undefined
}
