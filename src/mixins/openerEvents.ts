import { usePage } from '@/platform/shell'
import type { AnyOpening, HeardBy, PageOpening } from '@/platform/shell/opening'
import {
  defineNavigationEvents,
  hookNavigationEvents,
  type NavigationListeners,
} from '@/utils/helpers/navigationEvents'

/** Hears what the page that opened this one sends, also when this one took its place. */
export function openerEvents<Opening extends PageOpening = AnyOpening>(
  events: NoInfer<NavigationListeners<HeardBy<Opening>>>,
): void {
  const page = usePage()
  hookNavigationEvents(page, defineNavigationEvents({ events: events as NavigationListeners }, { $page: page }))
}
