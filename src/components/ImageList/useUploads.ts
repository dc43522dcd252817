import { reactive, ref } from 'vue'
import type { APICall } from '@/api/createAPI'
import { freeTempPath } from '@/platform/files'
import { ignorePromiseReject } from '@/utils/helpers/common'

/** Stores the files of one call and answers what the list is to hold for them. */
export type UploadCall<Value> = APICall<never, Value | Value[]>

interface Upload {
  paths: string[]
  /** The part that has gone through, from 0 to 1 */
  progress: number
  hasFailed: boolean
  send(): Promise<void>
}

/** The files that are on their way to the server, and those that have not arrived. */
export function useUploads<Value>(onStored: (values: Value[]) => void) {
  const uploads = ref<Upload[]>([])

  function upload(paths: string[], api: UploadCall<Value>, fileKeyName: string): void {
    const current: Upload = reactive({
      paths,
      progress: 0,
      hasFailed: false,
      async send() {
        Object.assign(current, { progress: 0, hasFailed: false })
        const files = current.paths.map((uri) => ({ name: fileKeyName, uri }))
        const onProgress = (ratio: number) => {
          current.progress = ratio
        }
        const result = await ignorePromiseReject(api(undefined, files, { onProgress }))
        if (result?.status.success) {
          onStored(([] as Value[]).concat(result.response.data))
          for (const path of [...current.paths]) drop(current, path)
        } else {
          current.hasFailed = true
        }
      },
    })
    uploads.value.push(current)
    void current.send()
  }

  function drop(upload: Upload, path: string): void {
    freeTempPath(path)
    upload.paths = upload.paths.filter((other) => other !== path)
    if (upload.paths.length === 0) uploads.value = uploads.value.filter((other) => other !== upload)
  }

  return { uploads, upload, drop }
}
