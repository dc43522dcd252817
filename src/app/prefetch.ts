import { listFurtherPages, prefetch, whenIdle } from '@/platform/shell'

/** Fetches what nearly every further page needs, so that the first tap waits for that page's own files only. */
export function prefetchWhenIdle(): void {
  whenIdle(() => {
    prefetch(listFurtherPages())
    // The build keeps the shared blocks in one file: any of them brings all.
    prefetch(import('@/components/list/ListView/ListView.vue'))
  })
}
