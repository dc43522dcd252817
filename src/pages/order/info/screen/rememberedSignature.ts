// The strokes of the last signature on this phone. They are a person's real signature, so they are kept sealed.
import {
  SignatureModalPersistedKey,
  type SignatureModalPersistedState,
} from '@/components/media/SignatureModal/signature'
import type { Stroke } from '@/components/media/VSignCustom/strokes'
import { readSecret, writeSecret } from '@/platform/secrets'

/** Nothing when somebody else has signed last. */
export async function recallSignature(staffId: string): Promise<Stroke[] | undefined> {
  const { staff, lineData }: SignatureModalPersistedState = JSON.parse(
    (await readSecret(SignatureModalPersistedKey)) || '{}',
  )
  return staff === staffId ? lineData : undefined
}

export function rememberSignature(staff: string, lineData: Stroke[]): void {
  void writeSecret(SignatureModalPersistedKey, JSON.stringify({ staff, lineData }))
}
