import { chooseFiles } from './fileChooser'
import { makeTempPath } from './files'
import { invoke } from './invoke'
import { shrinkPhoto } from './photo'

type Source = 'album' | 'camera'

export interface PictureOptions {
  /** How many pictures are wanted; the user may still choose more. */
  count?: number
  sources?: readonly Source[]
  /** Pictures are made smaller unless only the original is asked for. */
  sizes?: readonly ('original' | 'compressed')[]
}

export interface VideoOptions {
  sources?: readonly Source[]
}

export function pickImages(options: PictureOptions = {}): Promise<{ tempFilePaths: string[] }> {
  return invoke('pickImages', options, async ({ count = 9, sources, sizes }) => {
    const camera = isCameraOnly(sources)
    const pictures = await chooseFiles({ accept: 'image/*', multiple: count > 1 && !camera, camera })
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
  return invoke('pickVideo', options, async ({ sources }) => {
    const [video] = await chooseFiles({ accept: 'video/*', camera: isCameraOnly(sources) })
    if (!video) throw new Error()
    return { tempFilePath: makeTempPath(video, video.name) }
  })
}

function isCameraOnly(sources: readonly Source[] = []): boolean {
  return sources.length === 1 && sources[0] === 'camera'
}
