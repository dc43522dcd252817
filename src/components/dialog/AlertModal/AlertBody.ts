import { defineComponent } from 'vue'
import { ownUploadGroup } from '@/mixins/uploadGroup'
import type { ShownAlert } from './types'

/** Around the content of one opening, whose uploads hold up that alone. */
export default defineComponent<{ shown: ShownAlert }>(
  ({ shown }, { slots }) => {
    shown.uploads = ownUploadGroup()
    return () => slots.default?.()
  },
  { props: ['shown'] },
)
