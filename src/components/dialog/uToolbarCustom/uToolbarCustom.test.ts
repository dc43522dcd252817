/*
 * Checks which buttons the toolbar shows, from left to right, for its default texts, lists of own
 * buttons and a hidden toolbar.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import type { ToolbarSettings } from './toolbar'
import uToolbarCustom from './uToolbarCustom.vue'

const clear = { text: '清除' }

// A list replaces its whole side: with `leftButtons` given, "返回" isn't shown, and the null entry
// leaves no gap.
test.each<{ given: ToolbarSettings & { show?: boolean }; shown: string[] }>([
  { given: {}, shown: ['取消', '确定'] },
  { given: { leftButtons: [] }, shown: ['确定'] },
  { given: { leftButtons: [null, clear], cancelText: '返回' }, shown: ['清除', '确定'] },
  { given: { cancelText: '返回', rightButtons: [clear, clear] }, shown: ['返回', '清除', '清除'] },
  { given: { show: false }, shown: [] },
])('$given shows $shown', ({ given, shown }) => {
  const toolbar = mount(uToolbarCustom, { props: given })
  expect(toolbar.findAll('button').map((button) => button.text())).toEqual(shown)
})
