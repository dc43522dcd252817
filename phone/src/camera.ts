import { App } from '@capacitor/app'
import { Camera, CameraResultType, CameraSource, MediaTypeSelection } from '@capacitor/camera'
import { Directory, Filesystem } from '@capacitor/filesystem'
import { camera } from '@/platform/camera'
import { plainToast } from '@/platform/feedback'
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

/** Nobody else clears the camera's files. For one named by its URI, Android would ask the user to open all storage. */
function discard(uri: string): void {
  const path = /\/Android\/data\/[^/]+\/files\/(.+)/.exec(uri)?.[1]
  Filesystem.deleteFile(path ? { directory: Directory.External, path } : { path: uri }).catch(ignore)
}

/** Once refused, the system asks no more, and the button would seem dead. Photos fail without a code. */
function tellRefusal(failure: Error & { code?: string }): never {
  if (failure.code === 'OS-PLUG-CAMR-0005') plainToast('无法打开相册，请检查相册权限')
  else if (failure.code === 'OS-PLUG-CAMR-0003' || /denied access/.test(failure.message)) {
    plainToast('无法打开相机，请检查相机权限')
  }
  throw failure
}

export function connectCamera(): void {
  camera.takePicture = async (restoreTo) => {
    notePlace(restoreTo)
    try {
      // Its successor `takePhoto` loses the picture when the system ends the app meanwhile.
      const taking = Camera.getPhoto({ source: CameraSource.Camera, resultType: CameraResultType.Uri })
      const { path } = await taking.catch(tellRefusal)
      if (!path) throw new Error()
      const picture = await readPicture(path)
      discard(path)
      return [picture]
    } finally {
      removeStorage(placeKey)
    }
  }

  camera.video = async (source) => {
    const video =
      source === 'camera'
        ? await Camera.recordVideo({ isPersistent: false }).catch(tellRefusal)
        : (await Camera.chooseFromGallery({ mediaType: MediaTypeSelection.Video }).catch(tellRefusal)).results[0]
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
