import { getToken } from './callContext'

/** Something that each sign-in has of its own, such as what the server has told its user: `make` begins it. */
export function perSignIn<Value>(make: () => Value): () => Value {
  let owner: string | undefined
  let value: Value
  return () => {
    if (owner !== getToken()) value = make()
    owner = getToken()
    return value
  }
}
