/*
 * Answers the app's questions about itself: whether an update exists, what earlier versions
 * brought and whom to call for help. The files it offers are put into the upload store when the
 * module loads, so their addresses are ready before a request comes. The list of releases is
 * filled when the operations are made.
 */
import { version as installed } from '../../package.json'
import { timeOf, timeText } from '../clock'
import { Collection } from '../collection'
import customerService from '../files/customerService.svg?raw'
import type { Operations } from '../operation'
import { store } from '../uploads'

interface Release {
  id: string
  title: string
  pubdate: number | ''
  inTime: string
  /** HTML */
  content: string
}

const wxQrcode = store(new File([customerService], '客服.svg', { type: 'image/svg+xml' })).url
export const serviceManager = { name: '林晓', phone: '0571-86000000', wxQrcode }
const [major, minor] = installed.split('.')
/**
 * One minor version above the installed one, so there is an update to offer: 1.3.2 gives 1.4.0.
 */
const newest = `${major}.${Number(minor) + 1}.0`
/** Large enough for a progress to be seen. No phone would install it. */
const { url } = store(new File([new Uint8Array(20_000_000)], `quorvel-${newest}.apk`))

const news = [
  [newest, '<ul><li>维修罗盘新增严重超时提醒</li><li>机房无网络时照片先存在手机，联网后自动上传</li></ul>'],
  [
    installed,
    `<p>关于页可以直接联系客服：</p><p><img src="${wxQrcode}" width="160" height="160" alt="客服二维码"></p>`,
  ],
  ['1.2.4', '<p>修复部分安卓手机签名后<b>图片空白</b>的问题。</p>'],
]

/** The app itself: its versions, and who helps with it. */
export default function about(): Operations {
  const releases = new Collection<Release>('releases')
  news.forEach(([version, content], index) => {
    // The releases lie 21 days apart: 3, 24 and 45 days ago.
    const time = timeOf('09:00', 3 + index * 21)
    // The oldest has an empty pubdate, so that the list also holds a release without a date.
    const isDated = index < 2
    releases.add({ title: `版本 ${version}`, pubdate: isDated ? time : '', inTime: timeText(time), content: content! })
  })

  return {
    '/index/app/getUpdateInfo': () => ({ version: newest, url, force: false }),
    '/weixin/videru.main.my/getUpdateLogList': ({ data }) => releases.list(data),
    '/weixin/videru.main.my/service': () => serviceManager,
  }
}
