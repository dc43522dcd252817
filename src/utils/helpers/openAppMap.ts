import { openApp } from '@/platform/apps'
import { plainToast } from '@/platform/feedback'
import { Device } from '../environments'

export interface MapPlace {
  /** GCJ-02 degrees */
  lat?: number | string
  lng?: number | string
  plot?: string
  /** Where in the plot the elevator stands */
  elePosition?: string
  address?: string
}

/** Shows the place in the phone's map app. Answers whether it does, and has told the user why not. */
export async function openAppMap({ plot = '', elePosition = '', address, ...place }: MapPlace): Promise<boolean> {
  const lat = Number(place.lat)
  const lng = Number(place.lng)
  if (!lat || !lng) {
    plainToast('暂无经纬度信息')
    return false
  }

  const amap = Device.ios ? 'iosamap' : 'androidamap'
  const title = encodeURIComponent(`${plot} ${elePosition}`)
  const content = encodeURIComponent(address || '电梯位置')
  const isOpen =
    (await openApp(
      `${amap}://viewMap?sourceApplication=Quorvel&poiname=${encodeURIComponent(plot)}&lat=${lat}&lon=${lng}&dev=0`,
    )) ||
    (await openApp(
      `baidumap://map/marker?location=${lat},${lng}&title=${title}&content=${content}&coord_type=gcj02&src=andr.baidu.openAPIdemo`,
    ))
  if (!isOpen) plainToast('导航失败，未安装高德地图或百度地图APP！')
  return isOpen
}
