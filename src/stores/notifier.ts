import { defineStore } from 'pinia'

/** Tells every row that shows a push message when one of them has marked it read. */
export const useNotifierStore = defineStore('notifier', {
  state: () => ({ pushReadId: '' }),
  actions: {
    updatePushReadId(id = '') {
      this.pushReadId = id
    },
  },
})
