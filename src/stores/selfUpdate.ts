import { defineStore } from 'pinia'

/** How far a running update of the app is. */
export type SelfUpdateState = { step: 'downloading'; data: { percentage: number } } | { step: 'installing' }

export const useSelfUpdateStore = defineStore('selfUpdate', {
  state: () => ({ renderState: undefined as SelfUpdateState | undefined }),
  actions: {
    updateRenderState(state?: SelfUpdateState) {
      // The last reports of the download may arrive after the installation has begun.
      if (state?.step === 'downloading' && this.renderState?.step === 'installing') return
      this.renderState = state
    },
  },
})
