/** In GCJ-02 degrees. The server sends some of them as texts. */
export interface MapPoint {
  lat: number | string
  lng: number | string
}

export interface MapMarker extends MapPoint {
  /** Tells it from the others on the map */
  id: number
  /** Address of the picture, whose foot stands on the position */
  icon: string
  width: number
  height: number
  /** One or more lines, shown above the picture while it is tapped */
  text?: string
  /** The text stays in sight */
  showsText?: boolean
}

export interface MapCircle extends MapPoint {
  /** In metres */
  radius: number
  /** Colours, which may be translucent */
  fill: string
  border: string
}
