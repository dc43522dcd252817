import { previewImage } from '@/platform/feedback'
import { canChooseFiles } from '@/platform/fileChooser'
import { Device } from '../environments'
import { getPluginByName, showToast } from './common'
import { roundDecimal } from './number'
import { openPage } from './openPage'
import { getFullURL, openExternalURL } from './url'

type MaybeURL = string | null | undefined

export function getURLFileName(url: MaybeURL): string {
  return url?.slice(url.lastIndexOf('/') + 1) ?? ''
}

const images = ['jpg', 'jpeg', 'gif', 'png', 'bmp']
const audios = ['mp3', 'wav', 'aac', 'flac', 'm4a', 'wma']
const videos = ['mp4', 'avi', 'mkv', 'flv']
const documents = ['xls', 'xlsx', 'doc', 'docx', 'ppt', 'pptx', 'pdf', 'txt']

export const fileExtension = {
  getExtension(url: MaybeURL): string {
    const [path = ''] = url?.split('?') ?? []
    return path.slice(path.lastIndexOf('.') + 1).toLowerCase()
  },
  isImage: (extension: string) => images.includes(extension.toLowerCase()),
  isAudio: (extension: string) => audios.includes(extension.toLowerCase()),
  isVideo: (extension: string) => videos.includes(extension.toLowerCase()),
  isDocument: (extension: string) => documents.includes(extension.toLowerCase()),
}

const previewableFormats = (
  'doc docm docx docxf dot dotm dotx epub fodt fb2 htm html mht odt oform ott oxps pdf rtf txt djvu xml xps ' +
  'csv fods ods ots xls xlsb xlsm xlsx xlt xltm xltx fodp odp otp pot potm potx pps ppsm ppsx ppt pptm pptx'
).split(' ')

/** By the address, which the sender may have made up: whoever opens the file has to take it for this and nothing else. */
export function documentFormat(url: MaybeURL): string | undefined {
  return previewableFormats.find((format) => format === fileExtension.getExtension(url))
}

const sizeUnits = { GB: 2 ** 30, MB: 2 ** 20, KB: 1024, B: 1 }

export const fileSize = {
  ...sizeUnits,
  /** In the largest unit of which there is at least one: 1.5KB. */
  getRenderFormat(bytes: number, decimals = 2): string {
    for (const [unit, size] of Object.entries(sizeUnits)) {
      const value = roundDecimal(bytes / size, decimals)
      if (value >= 1) return value + unit
    }
    return `${bytes}B`
  },
}

export const FileSelectCompatible = canChooseFiles()

/** What `fileSelect` rejects with. Without a message, the user needs none. */
export interface FileSelectFailure {
  message?: string
  raw: unknown
  source: 'CL-FileBrower' | 'core'
  featureNotSupported?: boolean
}

let rejectPendingPick: (() => void) | undefined

/** Lets the user pick one file. Resolves with nothing when none was chosen; a newer pick rejects a pending one. */
export async function fileSelect(): Promise<string[] | undefined> {
  if (!FileSelectCompatible) throw notSupported('core', '[fileSelect] not supported platform.')
  const browser = getPluginByName('CL-FileBrower')
  if (!browser) throw notSupported('CL-FileBrower', '[fileSelect] native plugin "CL-FileBrower" not found.')

  rejectPendingPick?.()
  return new Promise((resolve, reject) => {
    rejectPendingPick = reject
    const pick = Device.ios ? browser.openPublicFiles : browser.openFileBrowser
    pick({
      success: (path) => resolve(path ? [path] : undefined),
      error: (raw) => reject({ message: raw.msg, raw, source: 'CL-FileBrower' } satisfies FileSelectFailure),
    })
  })
}

function notSupported(source: FileSelectFailure['source'], raw: string): FileSelectFailure {
  return { message: '选择文件失败', raw, source, featureNotSupported: true }
}

/** Further options are read by the page that shows documents. */
export interface FilePreviewOptions {
  /** With its extension */
  fileName?: string
  [more: string]: unknown
}

/** Shows a file inside the app. */
export function filePreview(url: MaybeURL, options?: FilePreviewOptions): void {
  if (!url) return
  const fullURL = getFullURL(url)
  if (fileExtension.isImage(fileExtension.getExtension(fullURL))) {
    previewImage({ urls: [fullURL] })
  } else if (documentFormat(fullURL)) {
    const data = { url, fullURL, options }
    openPage('pages/common/filePreview/onlyoffice', {}, { emits: [{ name: 'initialize', data }] })
  } else {
    showToast('不支持的文件类型')
  }
}

/** Leaves the download to the phone's browser. */
export function fileDownload(url: MaybeURL): void {
  if (url) openExternalURL(getFullURL(url))
}
