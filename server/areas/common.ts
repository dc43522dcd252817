import { type Company, mayUse } from '../company'
import { menusOf } from '../menus'
import { type Operations, refuse } from '../operation'
import type { Fields } from '../request'
import { store } from '../uploads'

export function common(company: Company): Operations {
  const lists = {
    plot: company.plots,
    wygroup: company.wygroups,
    team: company.departments,
    area: company.areas,
    place: company.places,
    elevator: company.elevators,
  }

  function departmentsWithStaff({ keywords, staffStatus }: Fields) {
    const staff = company.staff.list({ keywords, status: staffStatus }).list
    return company.departments.rows
      .map(({ id, mergeName }) => ({ id, mergeName, staff: staff.filter((one) => one.clientTeam.id === id) }))
      .filter((department) => department.staff.length)
  }

  /** What a map service would know: the plots whose position is known. */
  function placesOnMap({ gps: near, keywords }: Fields) {
    const places = company.plots.list({ keywords }).list.filter(({ gps }) => gps.location)
    if (!near) return places
    const distance = ({ gps: { location } }: (typeof places)[number]) =>
      Math.hypot(location.lat - near.lat, location.lng - near.lng)
    return places.sort((a, b) => distance(a) - distance(b)).slice(0, 15)
  }

  return {
    '/weixin/common/getList': ({ data: { name, target, filter, ...request }, staff }) => {
      if (name !== 'permission') {
        const list = lists[name as keyof typeof lists] ?? refuse('没有这个列表')
        return list.list({ ...filter, keywords: request.keywords, _page: request._page, _limit: request._limit })
      }
      if (!target) return menusOf(staff)
      return Object.fromEntries((target as string[]).map((key) => [key, mayUse(staff, key)]))
    },
    '/weixin/common/getTeamsInfo': ({ data }) => {
      const list = departmentsWithStaff(data)
      return data.extra === 'lookContent' ? { list, count: list.length } : list
    },
    '/weixin/common/geolocation': ({ data }) => {
      const places = placesOnMap(data)
      return {
        formatted_address: places[0]?.gps.formatted_address ?? '',
        pois: places.map(({ id, name, gps: { location, formatted_address } }) => ({
          id,
          name,
          address: formatted_address,
          location: `${location.lng},${location.lat}`,
        })),
      }
    },
    '/weixin/common/getFiles': ({ files }) => files.map(store),
    '/weixin/common/previewFrame': ({ data: { url, fileName } }) => ({
      preview_service_url: '/documents',
      pageConfig: { document: { title: fileName, url } },
    }),
    '/weixin/common/reportCoordinate': ({ data: { amap } }) =>
      amap?.latitude && amap.longitude ? null : refuse('缺少位置'),
  }
}
