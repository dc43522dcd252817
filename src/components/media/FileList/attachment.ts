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
