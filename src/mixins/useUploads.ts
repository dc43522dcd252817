import { computed, onScopeDispose, reactive, ref } from 'vue'
import { type APIResult, asFileParts, succeeded, type UploadFilePart } from '@/api/createAPI'
import { type PictureOptions, pickImages } from '@/platform/camera'
import { freeTempPath } from '@/platform/files'
import type { TransferConfig } from '@/platform/http'
import { tryUsePage } from '@/platform/shell'
import { ignorePromiseReject } from '@/utils/helpers/common'
import { uploadGroup } from './uploadGroup'

interface Upload {
  paths: string[]
  /** The part that has gone through, from 0 to 1 */
  progress: number
  hasFailed: boolean
  hideLoading?(): void
  send(): Promise<void>
}

/** One file that is on its way, or that can be sent again */
export interface Underway {
  path: string
  progress: number
  hasFailed: boolean
  retry(): unknown
  drop(): unknown
}

/** Stores the files on the server in one call. */
export type SendFiles<Answer> = (files: UploadFilePart[], config: TransferConfig) => Promise<APIResult<Answer>>

/**
 * Keeps the files that are on their way to the server, and those that have not arrived: these can be sent again. The
 * form or dialog around them doesn't write before all have arrived, nor while chosen pictures are being made smaller.
 */
export function useUploads<Answer>(onStored: (answer: Answer) => unknown) {
  const uploads = ref<Upload[]>([])
  /** So many pictures are being made smaller. */
  const preparing = ref(0)
  const page = tryUsePage()
  const group = uploadGroup()
  group.join({
    isRunning: () => preparing.value > 0 || uploads.value.some(({ hasFailed }) => !hasFailed),
    hasFailed: () => uploads.value.some(({ hasFailed }) => hasFailed),
  })

  /** Answers the paths of the pictures that the user chooses, or nothing. */
  async function pick(options: PictureOptions): Promise<string[] | undefined> {
    // Those of the last choice may still be on their way.
    let own = 0
    const onChosen = (chosen: number) => {
      own = Math.min(chosen, options.count ?? chosen)
      preparing.value += own
    }
    const picked = await ignorePromiseReject(pickImages({ ...options, onChosen }))
    preparing.value -= own
    return picked?.tempFilePaths.slice(0, options.count)
  }

  /** An answer without records is a failure, for a form would lose the files, unless the call itself `adds` them to one. */
  function upload(paths: string[], fileKeyName: string, sendFiles: SendFiles<Answer>, adds = false): void {
    const current: Upload = reactive({
      paths,
      progress: 0,
      hasFailed: false,
      async send() {
        Object.assign(current, { progress: 0, hasFailed: false })
        const files = asFileParts(current.paths, fileKeyName)
        const onProgress = (ratio: number) => {
          current.progress = ratio
        }
        const onLoading = (hide: () => void) => {
          current.hideLoading = hide
          // What was chosen last may only now be small enough to go, with the user somewhere else.
          if (isGone || group.isAwaited() || page?.isInSight === false) hide()
        }
        const result = await ignorePromiseReject(sendFiles(files, { onProgress, onLoading }))
        const isStored = result && succeeded(result) && Boolean(adds || result.response.data)
        // One that was dropped meanwhile may have been replaced by another.
        if (isStored && current.paths.length > 0) onStored(result.response.data as Answer)
        if (isStored || isGone) dropAll(current)
        else current.hasFailed = true
      },
    })
    uploads.value.push(current)
    void current.send()
  }

  /** Nobody can send them again then. */
  let isGone = false
  onScopeDispose(() => {
    isGone = true
    for (const { hideLoading } of uploads.value) hideLoading?.()
    uploads.value.filter(({ hasFailed }) => hasFailed).forEach(dropAll)
  })

  function dropAll(upload: Upload): void {
    for (const path of upload.paths) drop(upload, path)
  }

  function drop(upload: Upload, path: string): void {
    freeTempPath(path)
    upload.paths = upload.paths.filter((other) => other !== path)
    if (upload.paths.length === 0) uploads.value = uploads.value.filter((other) => other !== upload)
  }

  /** One by one, though files that were chosen together are also sent again together */
  const underway = computed<Underway[]>(() =>
    uploads.value.flatMap((upload) =>
      upload.paths.map((path) => ({
        path,
        progress: upload.progress,
        hasFailed: upload.hasFailed,
        retry: upload.send,
        drop: () => drop(upload, path),
      })),
    ),
  )

  return { underway, preparing, pick, upload }
}
