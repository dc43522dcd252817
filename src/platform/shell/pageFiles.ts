import type { Component } from 'vue'
import type { PagePath } from '@/config/pages'

/** A page stands at its path. Files that begin with a capital letter are parts of a page. */
export const pageFiles = import.meta.glob<Component>('/src/pages/index/**/[a-z]*.vue', { import: 'default' })

let furtherFiles: typeof pageFiles | undefined
const loadedPages = new Map<PagePath, Component>()
let hasPrefetchFailed = false

/** For files that are asked for ahead of their use. Their failure troubles nobody: the next page asks again. */
export function prefetch(files: Promise<unknown>): void {
  files.catch(() => {
    hasPrefetchFailed = true
  })
}

/** A page whose files are all at hand is drawn together with its frame. */
export const pageAtHand = (path: PagePath) => (hasPrefetchFailed ? undefined : loadedPages.get(path))

/** The first screen doesn't wait for the long list of all other pages. */
export async function listFurtherPages(): Promise<typeof pageFiles> {
  furtherFiles = (await import('./furtherPageFiles')).furtherPageFiles
  return furtherFiles
}

export async function loadPage(path: PagePath): Promise<Component> {
  if (hasPrefetchFailed) forgetFailedFiles()
  const file = `/src/${path}.vue`
  // Any wait would put the request for the file behind the drawing of the page's frame.
  const load = pageFiles[file] ?? (furtherFiles ?? (await listFurtherPages()))[file]!
  const content = await load()
  loadedPages.set(path, content)
  return content
}

/** Lets the next load ask again for the styles and scripts that did not arrive. */
export function forgetFailedFiles(): void {
  hasPrefetchFailed = false
  for (const link of document.querySelectorAll<HTMLLinkElement>('link[rel=stylesheet]')) {
    if (!link.sheet) link.replaceWith(link.cloneNode())
  }
  if (import.meta.env.LEGACY) forgetFailedScripts()
}

interface LoadedScript {
  /** The exports */
  n: object
  /** The same once the script has run */
  C: unknown
}

/** Old web views get a script loader that would keep a failure for good. Its list has no name. */
function forgetFailedScripts(): void {
  const { System } = window as unknown as { System: Record<symbol, Record<string, LoadedScript>> }
  const scripts = System[Object.getOwnPropertySymbols(System)[0]!]!
  for (const [address, { n, C }] of Object.entries(scripts)) if (C !== n) delete scripts[address]
}
