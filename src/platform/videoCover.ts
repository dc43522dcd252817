import { fileOfPath, makeTempPath } from './files'

export interface VideoFacts {
  /** Temporary path of the cover */
  image?: string
  /** Seconds */
  duration?: number
  /** Bytes */
  size?: number
}

interface VideoCover {
  /** Android only: the permissions by what the user has said to them. */
  requestPermission(name: string): Promise<Record<'granted' | 'deniedPresent' | 'deniedAlways', string[]>>
  /** May fail, or never answer. */
  read(path: string): Promise<VideoFacts>
}

const coverWidth = 480

/** The app draws the cover itself, into no file. That needs no permission, in the phone package neither. */
export const videoCover: VideoCover = {
  requestPermission: async (name) => ({ granted: [name], deniedPresent: [], deniedAlways: [] }),

  async read(path) {
    const video = Object.assign(document.createElement('video'), { muted: true, playsInline: true, preload: 'auto' })
    const reached = (event: string) =>
      new Promise((resolve, reject) => {
        video.addEventListener(event, resolve, { once: true })
        video.addEventListener('error', reject, { once: true })
      })
    try {
      video.src = path
      await reached('loadedmetadata')
      // The very first picture is often black.
      video.currentTime = Math.min(0.5, video.duration / 2)
      await reached('seeked')
      const duration = Number.isFinite(video.duration) ? video.duration : undefined
      return { image: await drawCover(video), duration, size: (await fileOfPath(path)).size }
    } finally {
      video.removeAttribute('src')
      video.load()
    }
  },
}

async function drawCover(video: HTMLVideoElement): Promise<string | undefined> {
  const scale = Math.min(1, coverWidth / video.videoWidth)
  const canvas = document.createElement('canvas')
  canvas.width = video.videoWidth * scale
  canvas.height = video.videoHeight * scale
  canvas.getContext('2d')?.drawImage(video, 0, 0, canvas.width, canvas.height)
  const jpeg = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', 0.8))
  return jpeg ? makeTempPath(jpeg, 'cover.jpg') : undefined
}
