import type { StoredFile } from '@/api/kitBox/projectTransfer'

/** The server gives the download the name that the address asks for. */
export function downloadAddress({ url, name = '' }: StoredFile): string | undefined {
  return url && `${url}${url.includes('?') ? '&' : '?'}name=${encodeURIComponent(name)}`
}
