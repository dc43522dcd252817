import { isPagePath } from '@/config/pages'
import { loadPage, prefetch } from './pageFiles'
import { readUrl } from './stack'

/** Milliseconds in which the page that has just been drawn has the link and the processor to itself */
const headStart = 1000

export function whenIdle(work: () => void): void {
  setTimeout(() => (window.requestIdleCallback ?? setTimeout)(work), headStart)
}

/** For the few pages that the user is likely to open next: they then wait for the server's answer only. */
export function prefetchPages(urls: readonly string[]): void {
  const paths = urls.map((url) => readUrl(url).path).filter(isPagePath)
  whenIdle(() => {
    for (const path of paths) prefetch(loadPage(path))
  })
}
