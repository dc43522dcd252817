export { leaveApp, startShell, takeBackKey } from './backKey'
export type { EventChannel } from './channel'
export { default as ErrorBoundary } from './ErrorBoundary.vue'
export {
  onAppHide,
  onAppShow,
  onBackPress,
  onPageHide,
  onPageReady,
  onPageShow,
  onPageUnload,
  tryUsePage,
  usePage,
  usePageOverlay,
} from './hooks'
export { prefetchPages, whenIdle } from './idle'
export { listFurtherPages, loadPage, prefetch } from './pageFiles'
export { back, closePage, forget, holdPage, open, openPages, type Page, relaunch, replace, whenFree } from './stack'
