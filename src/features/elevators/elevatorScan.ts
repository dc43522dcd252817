import { shallowRef } from 'vue'
import type { ElevatorRecord } from '@/api/basic/elevator'
import { dataOf } from '@/api/createAPI'
import { getElevator } from '@/api/home'
import { useAction } from '@/mixins/useAction'
import { plainToast } from '@/platform/feedback'
import { scan } from '@/platform/scan'
import { Platform } from '@/utils/environments'

export const canScan = Platform.APP

/** Reads the code at an elevator. The elevator found is there for `ElevatorActionsPopup` until that closes. */
export function useElevatorScan() {
  const elevator = shallowRef<ElevatorRecord | null>(null)
  const scanElevator = useAction(async () => {
    elevator.value = (await findByScan()) ?? null
  })
  return { elevator, scanElevator }
}

/** Nothing when the user gave up, or has been told why there is none. */
export async function findByScan(): Promise<ElevatorRecord | undefined> {
  const content = await readCode()
  return content ? dataOf(await getElevator({ content })) : undefined
}

/** Empty when the user gave up or the camera failed. */
async function readCode(): Promise<string> {
  try {
    return (await scan()).result
  } catch (reason) {
    // Who cancels needs no reason.
    const { message } = reason as Error
    if (message) plainToast(message)
    return ''
  }
}
