import { pickVideo } from '@/platform/camera'
import { type VideoFacts, videoCover } from '@/platform/videoCover'
import { Device } from '@/utils/environments'
import { ignorePromiseReject, showLoading } from '@/utils/helpers/common'
import { momentDurationFormat } from '@/utils/helpers/date'

/** The most videos that one item holds */
export const videoMaxNumber = 5

/** Milliseconds after which a video goes without its cover */
const coverTime = 10_000

export interface ChosenVideo {
  video: string
  /** Both are empty when the video could not be read. */
  image: string
  duration: string
  size?: number
}

/** 01:15 */
export function videoDuration(seconds?: number): string {
  return seconds ? momentDurationFormat(seconds, 'mm:ss', { trim: false, useGrouping: false }) : ''
}

async function mayReadCover(): Promise<boolean> {
  if (!Device.android) return true
  const answer = await ignorePromiseReject(videoCover.requestPermission('android.permission.WRITE_EXTERNAL_STORAGE'))
  return Boolean(answer?.granted.length && !answer.deniedPresent.length && !answer.deniedAlways.length)
}

async function readCover(path: string): Promise<VideoFacts | undefined> {
  const hideLoading = showLoading({ title: '加载中', mask: true })
  const tooLate = new Promise<undefined>((resolve) => setTimeout(resolve, coverTime))
  return Promise.race([ignorePromiseReject(videoCover.read(path)), tooLate]).finally(hideLoading)
}

/** Lets the user record or pick a video. Nothing when they cancel. */
export async function chooseVideo(albumAllowed: boolean): Promise<ChosenVideo | undefined> {
  const mayRead = await mayReadCover()
  const picked = await ignorePromiseReject(pickVideo({ sources: albumAllowed ? ['album', 'camera'] : ['camera'] }))
  if (!picked) return undefined
  const { image = '', duration, size } = (mayRead && (await readCover(picked.tempFilePath))) || {}
  return { video: picked.tempFilePath, image, duration: videoDuration(duration), size }
}
