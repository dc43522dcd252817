import { inject, provide, type ShallowRef, shallowRef, useTemplateRef } from 'vue'
import { type Page, tryUsePage } from '@/platform/shell'

/**
 * The components that a page lends to those inside it, by name. Each kind adds its own:
 *
 *     declare module '@/mixins/sharedRef' {
 *       interface SharedRefs { alertModal: InstanceType<typeof AlertModal> }
 *     }
 */
// biome-ignore lint/suspicious/noEmptyInterface: filled by the components that are lent
export interface SharedRefs {}

type SharedRef<Name extends keyof SharedRefs> = ShallowRef<SharedRefs[Name] | null>

/**
 * `provideRef` lends the child that the template marks with this `ref`, `injectRef` takes what an outer component
 * or the root of the page lends. Both answer a ref, which is null as long as there is no such child.
 */
export function sharedRef<Name extends keyof SharedRefs>(
  config: { provideRef: Name } | { injectRef: Name },
): Readonly<SharedRef<Name>> {
  if ('injectRef' in config) return inject(`sharedRef/${config.injectRef}`, () => refOfPage(config.injectRef), true)
  const child = useTemplateRef<SharedRefs[Name]>(config.provideRef)
  provide(`sharedRef/${config.provideRef}`, child)
  return child
}

const refsOfPages = new WeakMap<Page, { [Name in keyof SharedRefs]?: SharedRef<Name> }>()

/** Lies with the page itself, for a page can't inject what a component inside it provides. */
export function refOfPage<Name extends keyof SharedRefs>(name: Name): SharedRef<Name> {
  const page = tryUsePage()
  const refs = (page && refsOfPages.get(page)) ?? {}
  if (page) refsOfPages.set(page, refs)
  refs[name] ??= shallowRef(null)
  return refs[name]
}
