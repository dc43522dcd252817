import { type ShallowRef, shallowRef } from 'vue'
import { openerEvents } from '@/mixins/openerEvents'

/** What the opener sends by `initialize`. Nothing until then. */
export function openerConfig<Config>(): Readonly<ShallowRef<Config | undefined>> {
  const config = shallowRef<Config>()
  openerEvents({
    initialize(given: Config) {
      config.value = given
    },
  })
  return config
}
