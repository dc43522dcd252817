import { App } from '@capacitor/app'
import { Camera, CameraResultType, CameraSource, MediaTypeSelection } from '@capacitor/camera'
import { Filesystem } from '@capacitor/filesystem'
import { camera } from '@/platform/camera'
import { freeTempPath, makeTempPath } from '@/platform/files'
import { shrinkPhoto } from '@/platform/photo'
import { getStorage, removeStorage, setStorage } from '@/platform/storage'
import { ignore } from './answers'
import { asURI, nameOf, readContent, tempPathOf } from './files'

/** Where the picture belongs for which the camera is open */
const placeKey = 'camera/restoreTo'

function notePlace(restoreTo?: object): void {
  removeStorage(placeKey)
  try {
    if (restoreTo) setStorage(placeKey, restoreTo)
  } catch {
    // A full phone can still take a picture and send it.
  }
}

async function readPicture(uri: string): Promise<File> {
  return new File([await readContent(uri)], nameOf(uri), { type: 'image/jpeg' })
}

/** Nobody else clears the camera's files. */
const discard = (uri: string) => void Filesystem.deleteFile({ path: uri }).catch(ignore)

export function connectCamera(): void {
  camera.takePicture = async (restoreTo) => {
    notePlace(restoreTo)
    try {
      // Its successor `takePhoto` loses the picture when the system ends the app meanwhile.
      const { path } = await Camera.getPhoto({ source: CameraSource.Camera, resultType: CameraResultType.Uri })
      const picture = await readPicture(path!)
      discard(path!)
      return [picture]
    } finally {
      removeStorage(placeKey)
    }
  }

  camera.video = async (source) => {
    const video =
      source === 'camera'
        ? await Camera.recordVideo({ isPersistent: false })
        : (await Camera.chooseFromGallery({ mediaType: MediaTypeSelection.Video })).results[0]
    if (!video?.uri) throw new Error()
    return tempPathOf(asURI(video.uri))
  }
}

/** Android ends apps to make room for the camera. It holds the picture back until somebody listens for it. */
export function onRestoredPicture<Place>(keep: (place: Place, tempPath: string) => Promise<void>): void {
  void App.addListener('appRestoredResult', async ({ pluginId, methodName, data }) => {
    if (pluginId !== 'Camera' || methodName !== 'getPhoto') return
    const place = getStorage(placeKey) as Place | undefined
    removeStorage(placeKey)
    if (!data?.path) return
    if (place) {
      const picture = await shrinkPhoto(await readPicture(data.path))
      const path = makeTempPath(picture, picture.name)
      await keep(place, path)
      freeTempPath(path)
    }
    discard(data.path)
  })
}
