import type { APICall } from '@/api/createAPI'

export interface AttachmentFile {
  id: string
  /** Without the extension */
  name?: string
  /** Without the dot */
  extension?: string
  url?: string
}

/** Stores the chosen files and answers their records. */
export type UploadFiles = APICall<never, AttachmentFile | AttachmentFile[]>

/** As the user knows the file */
export function fullName({ name = '', extension }: Omit<AttachmentFile, 'id'>): string {
  return extension ? `${name}.${extension}` : name
}

/** Not all areas give their files an id. */
export function isSameFile(one: AttachmentFile, other: AttachmentFile): boolean {
  return one === other || Boolean(one.id && one.id === other.id)
}
