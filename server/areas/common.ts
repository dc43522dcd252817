/*
 * Serves the lookups that many screens share: pick lists, permissions, places on a map, file
 * uploads and document previews. Pick lists go through namedList, which turns a collection into an
 * operation. Places come from the company's own plots instead of an outside map service. The
 * handlers keep no state here; they read the company's collections or hand over to the store and
 * documentFrame.
 */
import type { Company } from '../company'
import { documentFrame } from '../documents'
import { menusOf } from '../menus'
import { type Operation, type Operations, refuse, variants } from '../operation'
import type { Fields } from '../request'
import { store } from '../uploads'

/** What a pick list shows of some records. */
export function namedList(records: { list(request: Fields): unknown }): Operation {
  // The named fields come after the filter, so they replace fields of the same name inside it,
  // even when they are undefined.
  return ({ data: { filter, keywords, _page, _limit } }) => records.list({ ...filter, keywords, _page, _limit })
}

/** What a map service would know: the plots whose position is known, near a position or by a text. */
export function placesAround({ plots }: Company, { gps: near, keywords }: Fields) {
  // Plots without a location must go first, because both the distance and the answer read lat and
  // lng from it. The filter also makes a new array, so the sort below doesn't reorder the one it
  // came from.
  const found = plots.list({ keywords }).list.filter(({ gps }) => gps.location)
  // The result is in degrees, so it serves to order plots and not to state how far away they are.
  const distance = ({ gps: { location } }: (typeof found)[number]) =>
    Math.hypot(location.lat - near.lat, location.lng - near.lng)
  // With a position, the fifteen nearest plots are kept, nearest first. Without one, all matches
  // stay in list order, and the address given for the whole answer is that of whichever comes
  // first.
  const places = near ? found.sort((a, b) => distance(a) - distance(b)).slice(0, 15) : found
  return {
    formatted_address: places[0]?.gps.formatted_address ?? '',
    pois: places.map(({ id, name, gps: { location, formatted_address } }) => ({
      id,
      name,
      address: formatted_address,
      location: `${location.lng},${location.lat}`,
    })),
  }
}

export default function common(company: Company): Operations {
  // Each department is copied before its staff is attached, so the stored rows stay unchanged.
  // Departments in which nobody matches are left out.
  function departmentsWithStaff({ keywords, staffStatus }: Fields) {
    const staff = company.staff.list({ keywords, status: staffStatus }).list
    return company.departments.rows
      .map((team) => ({ ...team, staff: staff.filter((one) => one.clientTeam.id === team.id) }))
      .filter((department) => department.staff.length)
  }

  return {
    ...variants(
      '/weixin/common/getList',
      {
        plot: namedList(company.plots),
        wygroup: namedList(company.wygroups),
        team: namedList(company.departments),
        area: namedList(company.areas),
        place: namedList(company.places),
        elevator: namedList(company.elevators),
        // Given a list of keys, it answers with one permission per key. Without one, it answers
        // with the menus of the person asking.
        permission: ({ data: { target }, staff }) =>
          target ? Object.fromEntries(target.map((key: string) => [key, company.mayUse(staff, key)])) : menusOf(staff),
      },
      'name',
    ),
    '/weixin/common/getTeamsInfo': ({ data }) => {
      const list = departmentsWithStaff(data)
      // The count is of departments, not of people.
      return data.extra === 'lookContent' ? { list, count: list.length } : list
    },
    '/weixin/common/geolocation': ({ data }) => placesAround(company, data),
    '/weixin/common/getFiles': ({ data, files }) => {
      const stored = files.map(store)
      // A single upload address serves two callers: a request without __type whose first file is
      // an mp3 gets a bare URL, any other gets the array of stored files.
      const isVoiceNote = !data.__type && stored[0]?.extension === 'mp3'
      return isVoiceNote ? stored[0]!.url : stored
    },
    '/weixin/common/previewFrame': ({ data }) => documentFrame(data),
    '/weixin/common/reportCoordinate': ({ data: { amap } }) =>
      amap?.latitude && amap.longitude ? null : refuse('缺少位置'),
  }
}
