import { defineStore } from 'pinia'
import { openPages, relaunch } from '@/platform/shell'
import { AppIndexPagePath, Device, Platform } from '@/utils/environments'

/** How far the app is on the way from the sign-in to the home page. */
export const useLaunchSequenceStore = defineStore('launchSequence', {
  state: () => ({
    step: '' as '' | 'launch' | 'complete',
    /** The page of a message tapped too early. The home page empties this before it opens it. */
    initialNavigateURL: '',
  }),
  getters: {
    initializing: ({ step }) => step === '',
    launching: ({ step }) => step === 'launch',
    completed: ({ step }) => step === 'complete',
  },
  actions: {
    gotoIndex() {
      this.step = 'launch'
      const isHomeFirst = `/${openPages()[0]?.route}` === AppIndexPagePath
      if (Platform.APP && Device.ios && isHomeFirst) this.complete()
      else relaunch({ url: AppIndexPagePath })
    },
    complete() {
      this.step = 'complete'
    },
    reset() {
      this.step = ''
    },
    setInitialNavigateURL({ url }: { url: string }) {
      this.initialNavigateURL = url
    },
  },
})
