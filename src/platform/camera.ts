import { awaitChoice } from './awaitedChoice'
import { actionSheet } from './feedback'
import { chooseFiles } from './fileChooser'
import { makeTempPath } from './files'
import { invoke } from './invoke'
import { shrinkPhoto } from './photo'

type Source = 'album' | 'camera'

export interface PictureOptions {
  /** How many pictures are wanted; the user may still choose more. */
  count?: number
  /** The user is asked which one to use, unless there is only one. */
  sources?: readonly Source[]
  /** Pictures are made smaller unless only the original is asked for. */
  sizes?: readonly ('original' | 'compressed')[]
  /** Told the number of pictures before they are made smaller, which takes a moment. */
  onChosen?(count: number): void
  /** Plain data. If the system ends the app while the camera is open, the picture comes with it at the next start. */
  restoreTo?: object
}

interface VideoOptions {
  sources?: readonly Source[]
}

/** All reject when the user cancels. The phone package brings the system's camera, and videos as its files. */
export const camera = {
  takePicture: (_restoreTo?: object) => chooseFiles({ accept: 'image/*', multiple: false, camera: true }),

  /** Answers a temporary path. */
  async video(source: Source): Promise<string> {
    const [video] = await chooseFiles({ accept: 'video/*', camera: source === 'camera' })
    if (!video) throw new Error()
    return makeTempPath(video, video.name)
  },
}

export function pickImages(options: PictureOptions = {}): Promise<{ tempFilePaths: string[] }> {
  return invoke('pickImages', options, async ({ count = 9, sources, sizes, onChosen, restoreTo }) => {
    const pictures = await ((await askSource('拍照', sources)) === 'camera'
      ? awaitChoice(camera.takePicture(restoreTo))
      : chooseFiles({ accept: 'image/*', multiple: count > 1, camera: false }))
    onChosen?.(pictures.length)
    const keepOriginal = sizes?.every((size) => size === 'original')
    const tempFilePaths: string[] = []
    // One after another: several big photos at once are too much for small phones.
    for (const picture of pictures) {
      const file = keepOriginal ? picture : await shrinkPhoto(picture)
      tempFilePaths.push(makeTempPath(file, file.name))
    }
    return { tempFilePaths }
  })
}

export function pickVideo(options: VideoOptions = {}): Promise<{ tempFilePath: string }> {
  return invoke('pickVideo', options, async ({ sources }) => ({
    tempFilePath: await awaitChoice(camera.video(await askSource('拍摄', sources))),
  }))
}

/** The choosers of many phones show either the album or the camera, never both. */
async function askSource(useCamera: string, sources: readonly Source[] = []): Promise<Source> {
  if (sources.length === 1) return sources[0]!
  const choice = await actionSheet([useCamera, '从相册选择'])
  if (choice === undefined) throw new Error()
  return choice === 0 ? 'camera' : 'album'
}
