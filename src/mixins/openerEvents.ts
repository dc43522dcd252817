import { usePage } from '@/platform/shell'
import {
  defineNavigationEvents,
  hookNavigationEvents,
  type NavigationEventsDefinition,
} from '@/utils/helpers/navigationEvents'

/** Hears what the page that opened this one sends, also when this one took its place. */
export function openerEvents(events: NonNullable<NavigationEventsDefinition['events']>): void {
  const page = usePage()
  hookNavigationEvents(page, defineNavigationEvents({ events }, { $page: page }))
}
