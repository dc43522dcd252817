import { prefetch } from '@/platform/shell'

/** Milliseconds in which the home page has the link and the processor to itself */
const headStart = 1000

/** Fetches what nearly every further page needs, so that the first tap waits for that page's own files only. */
export function prefetchWhenIdle(): void {
  const fetchBlocks = () => {
    prefetch(import('@/platform/shell/furtherPageFiles'))
    // The build keeps the shared blocks in one file: any of them brings all.
    prefetch(import('@/components/list/ListView/ListView.vue'))
  }
  setTimeout(() => (window.requestIdleCallback ?? setTimeout)(fetchBlocks), headStart)
}
