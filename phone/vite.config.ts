import type { Plugin, UserConfig } from 'vite'
import web from '../vite.config.ts'

const phoneEntry: Plugin = {
  name: 'phone-entry',
  transformIndexHtml: { order: 'pre', handler: (html) => html.replace('/src/app/main.ts', '/phone/src/main.ts') },
}

/** The app's own build behind another entry. Its files lie on the phone, so they need no grouping for slow links. */
export default {
  ...web,
  plugins: [phoneEntry, web.plugins],
  build: { ...web.build, rolldownOptions: { checks: { bundlerTimings: false } }, reportCompressedSize: false },
} satisfies UserConfig
