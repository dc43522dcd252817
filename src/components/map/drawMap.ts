import L from 'leaflet'
import 'leaflet/dist/leaflet.css'
import { settings } from '@/config/settings'
import type { MapCircle, MapMarker, MapPoint } from './MapView.vue'
import { PaintedPins, type PlacedMarker } from './paintedPins'

interface Listeners {
  onTap(point: { lat: number; lng: number }): void
  onMarkerTap(id: number): void
  /** Whether the pictures of the part in sight have arrived */
  onPictures(areThere: boolean): void
}

const country: L.LatLngTuple = [35.5, 104]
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
  if (settings.mapTiles) pictures.addTo(map)
  else onPictures(false)

  const areas = L.layerGroup().addTo(map)
  const pins = L.layerGroup().addTo(map)
  let callout: L.Tooltip | undefined
  let painted: PaintedPins | undefined
  map.on('click', ({ latlng }) => {
    callout?.remove()
    const tapped = painted?.tap(latlng)
    if (!tapped) return onTap({ lat: latlng.lat, lng: latlng.lng })
    const { marker, point } = tapped
    if (marker.text) callout = L.tooltip(point, calloutOf(marker)).setContent(plainText(marker.text)).addTo(map)
    onMarkerTap(marker.id)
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
      for (const { marker, point } of placed.filter(isElement)) {
        pins.addLayer(pinOf(marker, point).on('click', () => onMarkerTap(marker.id)))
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

function calloutOf({ height, showsText }: MapMarker): L.TooltipOptions {
  return { permanent: showsText, direction: 'top', offset: [0, -height] }
}

function pinOf(marker: MapMarker, point: L.LatLngTuple): L.Marker {
  const { icon, width, height, text } = marker
  const pin = L.marker(point, {
    icon: L.icon({ iconUrl: icon, iconSize: [width, height], iconAnchor: [width / 2, height] }),
    alt: text ?? '',
  })
  if (!text) return pin
  return pin.bindTooltip(() => plainText(text), calloutOf(marker))
}

/** Given as a text, the library would read it as HTML. */
function plainText(text: string): HTMLElement {
  const element = document.createElement('span')
  element.textContent = text
  return element
}
