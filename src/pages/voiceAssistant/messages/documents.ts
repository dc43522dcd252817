import { fileExtension } from '@/utils/helpers/file'

/** 1' 15" */
export function soundLength(seconds?: number): string {
  if (!seconds || !Number.isFinite(seconds)) return '---'
  const minutes = Math.floor(seconds / 60)
  return `${minutes > 0 ? `${minutes}' ` : ''}${Math.floor(seconds % 60)}"`
}

export function fileIcon(src?: string): string {
  const extension = fileExtension.getExtension(src)
  if (fileExtension.isImage(extension)) return 'photo-o'
  if (fileExtension.isAudio(extension)) return 'music-o'
  if (fileExtension.isVideo(extension)) return 'video-o'
  return fileExtension.isDocument(extension) ? 'description' : 'question-o'
}

/** The server names the download so. Only what would break the query is encoded. */
export function withFileName(src: string, name = ''): string {
  return `${src}${src.includes('?') ? '&' : '?'}name=${name.replace(/[&#%+=?\s]/g, encodeURIComponent)}`
}
