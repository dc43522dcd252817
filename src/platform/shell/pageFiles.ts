import type { Component } from 'vue'
import type { PagePath } from '@/config/pages'

/** A page stands at its path. Files that begin with a capital letter are parts of a page. */
export const pageFiles = import.meta.glob<Component>('/src/pages/**/[a-z]*.vue', { import: 'default' })

const emptyPage: Component = { render: () => null }

/** Pages that aren't built yet are empty. */
export async function loadPage(path: PagePath): Promise<Component> {
  const load = pageFiles[`/src/${path}.vue`]
  return load ? load() : emptyPage
}

/** The browser doesn't ask again by itself for styles that did not arrive. */
export function reloadFailedStyles(): void {
  for (const link of document.querySelectorAll<HTMLLinkElement>('link[rel=stylesheet]')) {
    if (!link.sheet) link.replaceWith(link.cloneNode())
  }
}
