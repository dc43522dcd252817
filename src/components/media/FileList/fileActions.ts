// What a file list does with files, also for pages that draw rows of their own.
import { asFileParts, type UploadFilePart } from '@/api/createAPI'
import type { SharedRefs } from '@/mixins/sharedRef'
import { plainToast } from '@/platform/feedback'
import { freeTempPath } from '@/platform/files'
import { type FileSelectFailure, fileDownload, filePreview, fileSelect } from '@/utils/helpers/file'
import { type AttachmentFile, fullName } from './attachment'

/** The paths of the files that the user chooses. Nothing after a failure, which has been shown. */
export function askForFiles(): Promise<string[] | undefined> {
  return fileSelect().catch((failure?: FileSelectFailure) => {
    if (failure?.message) plainToast(failure.message)
    return undefined
  })
}

/** Lets the user choose files and sends them in one call. Answers nothing when none was chosen. */
export async function sendChosenFiles<Result>(send: (parts: UploadFilePart[]) => Promise<Result>) {
  const paths = await askForFiles()
  if (!paths?.length) return undefined
  const result = await send(asFileParts(paths))
  for (const path of paths) freeTempPath(path)
  return result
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
