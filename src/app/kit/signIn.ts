import { dataOf, setToken } from '@/api/createAPI'
import { login } from '@/api/login'

/** Lets the demos call the stand-in server. */
export async function signIn(): Promise<void> {
  const member = { mode: 'password', mobile: '13800000001', password: 'quorvel' } as const
  setToken(dataOf(await login(member, false))?.token ?? '')
}
