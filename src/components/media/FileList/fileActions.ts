// What a file list does with files, also for pages that draw rows of their own.
import type { APIResult } from '@/api/createAPI'
import { writeOnce } from '@/api/writeOnce'
import type { SharedRefs } from '@/mixins/sharedRef'
import type { FollowedRecord } from '@/mixins/useRecord'
import { type SendFiles, useUploads } from '@/mixins/useUploads'
import { plainToast } from '@/platform/feedback'
import { nameOfPath } from '@/platform/files'
import { type FileSelectFailure, fileDownload, filePreview, fileSelect } from '@/utils/helpers/file'
import { type AttachmentFile, fullName } from './attachment'

/** The paths of the files that the user chooses. Nothing after a failure, which has been shown. */
export function askForFiles(): Promise<string[] | undefined> {
  return fileSelect().catch((failure?: FileSelectFailure) => {
    if (failure?.message) plainToast(failure.message)
    return undefined
  })
}

type Files = readonly Omit<AttachmentFile, 'id'>[]

/** The paths of all that were added since the app started */
const added = new Set<string>()

/**
 * For a call that adds the files to a record at once. After a failure it looks there: they have arrived when they stand
 * beside those that were shown `before`. As long as no look is answered, nothing is sent again. Some cameras give all
 * their photos one name: of these nobody could tell which has arrived, and the user decides.
 */
export function addingOnce<Answer, Seen>(
  send: SendFiles<Answer>,
  look: () => Promise<APIResult<Seen>>,
  filesOf: (seen: NonNullable<Seen>) => Files | undefined,
  before: Files = [],
): SendFiles<Answer | Seen> {
  const count = (files: Files = [], path: string) => files.filter((file) => fullName(file) === nameOfPath(path)).length
  const sendNoted: typeof send = (parts, config) => {
    for (const { uri } of parts) added.add(uri)
    return send(parts, config)
  }
  const hasArrived = (seen: Seen | undefined, parts: Parameters<typeof send>[0]) => {
    const others = [...added].filter((path) => !parts.some(({ uri }) => uri === path)).map(nameOfPath)
    const isListed = (path: string) => count(seen && filesOf(seen), path) > count(before, path)
    return parts.every(({ uri }) => isListed(uri) && !others.includes(nameOfPath(uri)))
  }
  return writeOnce(sendNoted, look, hasArrived, { adds: true })
}

async function withChosenFiles(upload: (paths: string[]) => void): Promise<void> {
  const paths = await askForFiles()
  if (paths?.length) upload(paths)
}

/** Lets the user choose files and sends them in one call. `PendingUploads` shows those on their way. */
export function useAttaching<Stored>(send: SendFiles<Stored>, onStored: (stored: Stored) => unknown) {
  const { underway, upload } = useUploads(onStored)
  return { underway, attach: () => withChosenFiles((paths) => upload(paths, 'file[]', send)) }
}

/** The same for a call that adds the files to the page's record at once. */
export function useAdding(send: SendFiles<unknown>, record: FollowedRecord<{ files?: Files }>) {
  const { underway, upload } = useUploads(record.reload)
  const sendOnce = () => addingOnce(send, record.look, ({ files }) => files, record.data?.files)
  return { underway, attach: () => withChosenFiles((paths) => upload(paths, 'file[]', sendOnce(), true)) }
}

type Sheet = Pick<SharedRefs['uActionSheetOpenable'], 'pickAction'>

/** Asks whether to show the file or to download it, and does that. */
export async function offerFile(sheet: Sheet, file: AttachmentFile, downloadURL = file.url): Promise<void> {
  const { status, state } = await sheet.pickAction(
    [
      { name: '在线查看', color: '#8dc63f', index: 'online' },
      { name: '下载文件', color: '#1a9bec', index: 'download' },
    ],
    { title: '操作', description: `附件：${fullName(file)}` },
  )
  if (!status.confirm) return
  if (state.index === 'download') fileDownload(downloadURL)
  else filePreview(file.url, { fileName: fullName(file) })
}
