import type { PagePath } from '@/config/pages'

/** The path of a demo page. What the real page at that path declares doesn't hold for it. */
export const standIn = (path: 'elevator/form' | 'elevator/info' | 'plot/index'): PagePath => `pages/basic/${path}`
