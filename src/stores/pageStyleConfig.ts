import { defineStore } from 'pinia'

const fontSizes = ['text-xxs', 'text-xs', 'text-sm', 'text-df', 'text-lg', 'text-xl', 'text-xxl']

/** The reading style of the exam pages. */
export const usePageStyleConfigStore = defineStore('pageStyleConfig', {
  state: () => ({ fontSizeIndex: 2, isDark: false }),
  getters: {
    fontSizeMax: () => fontSizes.length - 1,
    fontSize: ({ fontSizeIndex }) => fontSizes[fontSizeIndex],
  },
  actions: {
    fontSizeAdd(index: number) {
      this.setFontSizeIndex(index + 1)
    },
    fontSizeSub(index: number) {
      this.setFontSizeIndex(index - 1)
    },
    setFontSizeIndex(index: number) {
      this.fontSizeIndex = Math.min(Math.max(Math.floor(index), 0), this.fontSizeMax)
    },
    isDarkChange(value: unknown) {
      this.isDark = Boolean(value)
    },
  },
})
