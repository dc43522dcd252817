import L from 'leaflet'
import 'leaflet/dist/leaflet.css'
import { settings } from '@/config/settings'
import type { MapCircle, MapMarker, MapPoint } from './marks'
import { PaintedPins, type PlacedMarker } from './paintedPins'

interface Listeners {
  onTap(point: { lat: number; lng: number }): void
  onMarkerTap(id: number): void
  /** Whether the pictures of the part in sight have arrived */
  onPictures(areThere: boolean): void
}

const country: L.LatLngTuple = [35.5, 104]
/** Milliseconds before pictures of the country are fetched: a position that is on its way makes them a waste. */
const countryDelay = 400
/** So many pins are elements of their own. More are painted. */
const fewPins = 3

/** The only part that knows the map library, which is loaded with the first map. */
export function drawMap(box: HTMLElement, { onTap, onMarkerTap, onPictures }: Listeners) {
  // Where a tap chooses a place, two of them can't mean to come closer: there are buttons for that.
  const map = L.map(box, { attributionControl: false, zoomControl: false, doubleClickZoom: false })
  L.control.zoom({ position: 'bottomright', zoomInTitle: '放大', zoomOutTitle: '缩小' }).addTo(map)

  const pictures = L.tileLayer(settings.mapTiles, { maxNativeZoom: 18, maxZoom: 20 })
  let hasFailed = false
  pictures.on('loading', () => {
    hasFailed = false
  })
  pictures.on('tileerror', () => {
    hasFailed = true
    onPictures(false)
  })
  pictures.on('load', () => onPictures(!hasFailed))
  const showPictures = () => (settings.mapTiles ? pictures.addTo(map) : onPictures(false))
  const countryTimer = setTimeout(showPictures, countryDelay)

  const areas = L.layerGroup().addTo(map)
  const pins = L.layerGroup().addTo(map)
  let callout: L.Tooltip | undefined
  let painted: PaintedPins | undefined

  /** Its text stays until the next tap. One that is bound to the pin would go when the map moves it from under the finger. */
  function choose(pin: PlacedMarker): void {
    callout?.remove()
    if (!pin.marker.showsText) callout = calloutOf(pin)?.addTo(map)
    onMarkerTap(pin.marker.id)
  }
  map.on('click', ({ latlng }) => {
    const tapped = painted?.tap(latlng)
    if (tapped) return choose(tapped)
    callout?.remove()
    onTap({ lat: latlng.lat, lng: latlng.lng })
  })

  const observer = typeof ResizeObserver === 'undefined' ? undefined : new ResizeObserver(() => map.invalidateSize())
  observer?.observe(box)
  let hasView = false

  return {
    /** Later moves keep the zoom that the user has chosen. */
    lookAt(center: MapPoint | null | undefined, zoom: number): void {
      const point = center && toLatLng(center)
      if (point) map.setView(point, hasView ? map.getZoom() : zoom)
      else if (!hasView) map.setView(country, 4)
      if (point && !hasView) showPictures()
      hasView ||= Boolean(point)
    },

    mark(markers: readonly MapMarker[]): void {
      pins.clearLayers()
      callout?.remove()
      const placed = markers.flatMap((marker): PlacedMarker[] => {
        const point = toLatLng(marker)
        return point ? [{ marker, point }] : []
      })
      const isElement = ({ marker }: PlacedMarker) => placed.length <= fewPins || marker.showsText
      for (const pin of placed.filter(isElement)) {
        pins.addLayer(pinOf(pin).on('click', () => choose(pin)))
        if (pin.marker.showsText) calloutOf(pin)?.addTo(pins)
      }
      const crowd = placed.filter((pin) => !isElement(pin))
      painted = crowd.length > 0 ? new PaintedPins(map, crowd) : undefined
      if (painted) pins.addLayer(painted)
    },

    encircle(circles: readonly MapCircle[]): void {
      areas.clearLayers()
      for (const { radius, fill, border, ...centre } of circles) {
        const point = toLatLng(centre)
        const looks = { fillColor: fill, fillOpacity: 1, color: border, weight: 2, interactive: false }
        if (point) areas.addLayer(L.circle(point, { radius, ...looks }))
      }
    },

    reloadPictures: () => pictures.redraw(),

    remove(): void {
      clearTimeout(countryTimer)
      observer?.disconnect()
      map.remove()
    },
  }
}

/** Records without a position hold nothing, empty texts or zeros. */
function toLatLng({ lat, lng }: MapPoint): L.LatLngTuple | undefined {
  const point: L.LatLngTuple = [Number(lat), Number(lng)]
  return point[0] && point[1] ? point : undefined
}

function calloutOf({ marker: { text, height, showsText }, point }: PlacedMarker): L.Tooltip | undefined {
  if (!text) return undefined
  return L.tooltip(point, { permanent: showsText, direction: 'top', offset: [0, -height], content: plainText(text) })
}

function pinOf({ marker: { icon, width, height, text }, point }: PlacedMarker): L.Marker {
  return L.marker(point, {
    icon: L.icon({ iconUrl: icon, iconSize: [width, height], iconAnchor: [width / 2, height] }),
    alt: text ?? '',
  })
}

/** Given as a text, the library would read it as HTML. */
function plainText(text: string): HTMLElement {
  const element = document.createElement('span')
  element.textContent = text
  return element
}
