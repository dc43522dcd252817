// How the build is cut into files. Left to itself it makes dozens of tiny ones, and on a slow link each costs a wait.
import type { Rolldown } from 'vite'

/** Parts of the kit that bring a large library with them. Others load theirs by `import()`, and need no line here. */
const heavy = /\/RichText\//

const kit = /\/src\/(components|mixins|services|stores|utils|platform)\/|\/node_modules\/@?vant\//

/** A group takes along all that its modules import, as far as no earlier one has it. The rest stays with its pages. */
export const chunkGroups: Rolldown.CodeSplittingGroup[] = [
  { name: 'start', tags: ['$initial' as const] },
  { name: 'launch', test: /\/src\/pages\/index\/launch\.vue$/ },
  { name: 'base', test: /\/src\/components\/page\/PageRoot\.vue$/ },
  { name: 'signIn', test: /\/src\/pages\/index\/login\/index\.vue$/ },
  { name: 'dialogs', test: /\/src\/platform\/FeedbackPopup\.vue$/ },
  { name: 'home', test: /\/src\/pages\/index\/index\/index\.vue$/ },
  // What three pages or more use. It is fetched while the home page is idle.
  { name: 'blocks', test: (id: string) => kit.test(id) && !heavy.test(id), minShareCount: 3 },
].map((group, index, all) => ({ ...group, priority: all.length - index }))
