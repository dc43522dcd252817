import { setToken } from '@/api/createAPI'
import { login } from '@/api/login'

/** Lets the demos call the stand-in server. */
export async function signIn(): Promise<void> {
  const member = { mode: 'password', mobile: '13800000001', password: 'quorvel' } as const
  const { response } = await login(member, undefined, undefined, false)
  setToken(response.data.token)
}
