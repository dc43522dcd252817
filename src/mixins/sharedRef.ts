import { inject, provide, type ShallowRef, shallowRef, useTemplateRef } from 'vue'

/**
 * The components that a page lends to those inside it, by name. Each kind adds its own:
 *
 *     declare module '@/mixins/sharedRef' {
 *       interface SharedRefs { alertModal: InstanceType<typeof AlertModal> }
 *     }
 */
// biome-ignore lint/suspicious/noEmptyInterface: filled by the components that are lent
export interface SharedRefs {}

type SharedRef<Name extends keyof SharedRefs> = Readonly<ShallowRef<SharedRefs[Name] | null>>

/**
 * `provideRef` lends the child that the template marks with this `ref`, `injectRef` takes what an outer component
 * lends. Both answer a ref, which is null as long as there is no such child.
 */
export function sharedRef<Name extends keyof SharedRefs>(
  config: { provideRef: Name } | { injectRef: Name },
): SharedRef<Name> {
  if ('injectRef' in config) return inject(`sharedRef/${config.injectRef}`, () => shallowRef(null), true)
  const child = useTemplateRef<SharedRefs[Name]>(config.provideRef)
  provide(`sharedRef/${config.provideRef}`, child)
  return child
}
