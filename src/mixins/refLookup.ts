import type { App, ComponentPublicInstance } from 'vue'

interface RefLookup {
  /** The child that the template marks with this `ref`. */
  getRef<Child = unknown>(name: string): Child | undefined
  getRefGetter<Child = unknown>(name: string): () => Child | undefined
}

declare module 'vue' {
  interface ComponentCustomProperties extends RefLookup {}
}

const lookup: RefLookup & ThisType<ComponentPublicInstance> = {
  getRef(name) {
    return this.$refs[name] as never
  },
  getRefGetter(name) {
    return () => this.getRef(name)
  },
}

/** Gives the template of every component a way to its own children by name. */
export const refLookup = {
  install(app: App) {
    Object.assign(app.config.globalProperties, lookup)
  },
}
