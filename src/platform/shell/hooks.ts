import {
  hasInjectionContext,
  type InjectionKey,
  inject,
  onBeforeUnmount,
  onMounted,
  onScopeDispose,
  ref,
  type ShallowRef,
  shallowRef,
  watch,
} from 'vue'
import type { AnyOpening, PageOpening } from './opening'
import type { BackHandler, OwnPage, Page, StackedPage } from './stack'

export const pageKey: InjectionKey<StackedPage> = Symbol('page')

export const overlayKey: InjectionKey<Readonly<ShallowRef<HTMLElement | null>>> = Symbol('overlay')

/** The place for popups: above the page's title bar, and hidden together with the page. */
export function usePageOverlay(): Readonly<ShallowRef<HTMLElement | null>> {
  return inject(overlayKey, () => shallowRef(document.body), true)
}

/** The page that the calling component belongs to. Its `Opening` types the query and the replies. */
export function usePage<Opening extends PageOpening = AnyOpening>(): OwnPage<Opening> {
  return useStackedPage() as Page as OwnPage<Opening>
}

/** The same, undefined outside of pages. */
export function tryUsePage(): Page | undefined {
  return hasInjectionContext() ? inject(pageKey, undefined) : undefined
}

function useStackedPage(): StackedPage {
  const page = inject(pageKey)
  if (!page) throw new Error('Called outside of a page')
  return page
}

export const onPageReady = onMounted
export const onPageUnload = onBeforeUnmount

/** Runs when the page comes to lie on top, the first time included. */
export function onPageShow(fn: () => void): void {
  const page = useStackedPage()
  onMounted(() => page.isInSight && fn())
  watch(
    () => page.isInSight,
    (isInSight) => isInSight && fn(),
    { flush: 'post' },
  )
}

/** Runs when another page covers this one. */
export function onPageHide(fn: () => void): void {
  const page = useStackedPage()
  watch(
    () => page.isInSight,
    (isInSight) => isInSight || fn(),
    { flush: 'post' },
  )
}

/**
 * Asks before the page is left, once no popup is open on it. Back by the app's own code ("app") leaves whatever the
 * answer. While `isDue` answers false nobody is asked.
 */
export function onBackPress(fn: BackHandler, isDue = () => true): void {
  const { backHandlers } = useStackedPage()
  watch(isDue, (due) => (due ? backHandlers.add(fn) : backHandlers.delete(fn)), { immediate: true, flush: 'sync' })
  onScopeDispose(() => backHandlers.delete(fn))
}

const isAppHidden = ref(document.hidden)

function noteVisibility(event: Event): void {
  isAppHidden.value = event.type === 'pagehide' || document.hidden
}
document.addEventListener('visibilitychange', noteVisibility)
addEventListener('pagehide', noteVisibility)
addEventListener('pageshow', noteVisibility)

/** Runs at once when the app goes to the background: no timer is sure to run after that. */
export function onAppHide(fn: () => void): void {
  watch(isAppHidden, (isHidden) => isHidden && fn(), { flush: 'sync' })
}

export function onAppShow(fn: () => void): void {
  watch(isAppHidden, (isHidden) => isHidden || fn(), { flush: 'sync' })
}
