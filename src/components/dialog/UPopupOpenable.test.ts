/*
 * Checks that a popup's slot content receives the caller's settings as `userConfig` and can settle
 * the awaited call with `confirm` or `cancel`.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, test } from 'vitest'
import UPopupOpenable from './UPopupOpenable.vue'

enableAutoUnmount(afterEach)

test.each([
  { pressed: 'confirm', state: 'preview', confirm: true },
  { pressed: 'cancel', state: 'download', confirm: false },
])('the content gets what the caller gave and can $pressed', async ({ pressed, state, confirm }) => {
  const { vm } = mount(UPopupOpenable, {
    slots: {
      default: `<template #default="popup">
        <h3>{{ popup.userConfig.file.name }}</h3>
        <a id="confirm" @click="popup.confirm('preview')" />
        <a id="cancel" @click="popup.cancel()" />
      </template>`,
    },
  })
  // `modelValue` is the state to fall back on: cancelling answers "download", while confirming
  // answers the "preview" that the content passes.
  const call = vm.open({ file: { name: '维保合同' }, modelValue: 'download' })
  await flushPromises()
  expect(document.querySelector('h3')?.textContent).toBe('维保合同')
  // The content is looked up by id in the document, so an earlier popup must be unmounted first.
  document.getElementById(pressed)!.click()
  expect(await call).toEqual({ status: { complete: confirm, confirm, cancel: !confirm }, state })
})
