import L from 'leaflet'
import type { MapMarker } from './marks'

export interface PlacedMarker {
  marker: MapMarker
  point: L.LatLngTuple
}

const tileSize = 256
/** Pixels around a pin that still count as a tap on it */
const reach = 10
/** The few kinds of pins, by address. Once they are here, new pins show without a blink. */
const pictures = new Map<string, HTMLImageElement>()

/** Pins painted onto tiles. The map moves a dozen tiles instead of an element for each pin, however many there are. */
export class PaintedPins extends L.GridLayer {
  private hasPictures: boolean
  private placed?: { zoom: number; pins: { pin: PlacedMarker; box: L.Bounds }[] }
  private lastTapped?: PlacedMarker

  constructor(
    private readonly map: L.Map,
    private readonly pins: readonly PlacedMarker[],
  ) {
    super({ tileSize, pane: 'markerPane', updateWhenZooming: false, updateWhenIdle: false })
    const missing = [...new Set(pins.map(({ marker }) => marker.icon))].filter((address) => !pictures.has(address))
    this.hasPictures = missing.length === 0
    if (this.hasPictures) return
    void Promise.all(missing.map(load)).then(() => {
      this.hasPictures = true
      this.redraw()
    })
  }

  /** The pin at a place. Where several lie on one another, each further tap finds the one below. */
  tap(place: L.LatLng): PlacedMarker | undefined {
    const zoom = this.map.getZoom()
    const finger = this.map.project(place, zoom)
    const within = (distance: number) =>
      this.pinsIn(L.bounds(finger.subtract([distance, distance]), finger.add([distance, distance])), zoom)
    const hit = within(0)
    const found = (hit.length > 0 ? hit : within(reach)).map(({ pin }) => pin).reverse()
    const last = this.lastTapped ? found.indexOf(this.lastTapped) : -1
    this.lastTapped = found[(last + 1) % found.length]
    return this.lastTapped
  }

  protected override createTile({ x, y, z }: L.Coords): HTMLElement {
    const corner = L.point(x * tileSize, y * tileSize)
    const pins = this.pinsIn(L.bounds(corner, corner.add([tileSize, tileSize])), z)
    // A canvas costs time and memory, also while it stays empty.
    if (pins.length === 0 || !this.hasPictures) return document.createElement('div')

    const tile = document.createElement('canvas')
    const density = Math.min(window.devicePixelRatio, 2)
    tile.width = tileSize * density
    tile.height = tileSize * density
    const context = tile.getContext('2d')
    context?.scale(density, density)
    for (const { pin, box } of pins) {
      const picture = pictures.get(pin.marker.icon)
      const { x: left, y: top } = box.getTopLeft().subtract(corner)
      if (picture) context?.drawImage(picture, left, top, pin.marker.width, pin.marker.height)
    }
    return tile
  }

  private pinsIn(area: L.Bounds, zoom: number) {
    if (this.placed?.zoom !== zoom)
      this.placed = { zoom, pins: this.pins.map((pin) => ({ pin, box: this.boxOf(pin, zoom) })) }
    return this.placed.pins.filter(({ box }) => box.intersects(area))
  }

  private boxOf({ marker: { width, height }, point }: PlacedMarker, zoom: number): L.Bounds {
    const foot = this.map.project(point, zoom).round()
    return L.bounds(foot.subtract([width / 2, height]), foot.add([width / 2, 0]))
  }
}

function load(address: string): Promise<unknown> {
  return new Promise((done) => {
    const picture = new Image()
    picture.onload = () => done(pictures.set(address, picture))
    picture.onerror = done
    picture.src = address
  })
}
