/**
 * Whether the pages reach under the phone's own status bar, alike for the whole app. They begin below the title bar,
 * so they don't.
 */
export function fullscreenMode(): { isFullscreen: boolean } {
  return { isFullscreen: false }
}
