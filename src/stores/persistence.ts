import { createPinia, type Pinia } from 'pinia'
import { watch } from 'vue'
import { setToken } from '@/api/createAPI'
import { readSecret, removeSecret, writeSecret } from '@/platform/secrets'
import { getStorage, setStorage } from '@/platform/storage'
import { warn } from '@/utils/log'
import { usePageStyleConfigStore } from './pageStyleConfig'
import { useStaffStore } from './staff'

const recordKey = 'stores'
const tokenName = 'token'

/** Makes the stores as the last run left them. The sign-in and the reading style outlast a restart, nothing else. */
export async function createStore(): Promise<Pinia> {
  const token = await readSecret(tokenName)
  const pinia = createPinia()
  const staff = useStaffStore(pinia)
  const pageStyleConfig = usePageStyleConfigStore(pinia)

  const stored = (getStorage(recordKey) ?? {}) as { staff?: object; pageStyleConfig?: object }
  staff.$patch({ ...stored.staff, token })
  pageStyleConfig.$patch({ ...stored.pageStyleConfig })
  setToken(token)

  const save = () => {
    const { token: _, ...session } = staff.$state
    try {
      setStorage(recordKey, { staff: session, pageStyleConfig: pageStyleConfig.$state })
    } catch (error) {
      warn(`The stores could not be saved: ${error}`)
    }
  }
  // At once, for the app may be closed right after.
  staff.$subscribe(save, { flush: 'sync' })
  pageStyleConfig.$subscribe(save, { flush: 'sync' })
  watch(() => staff.token, saveToken, { flush: 'sync' })
  return pinia
}

/** The token never lies in the plain record. */
function saveToken(token: string) {
  if (token) void writeSecret(tokenName, token)
  else removeSecret(tokenName)
}
