// A write that adds has got no answer, so a second try may make a second record. That outlives the form and the dialog:
// it ends with the next success, or when the user sees the list that the record would be in.

/** What was tried, with the path that its calls have in common */
const tried = new Map<string, string>()

const familyOf = (path: string) => path.slice(0, path.lastIndexOf('/'))

export const mayBeAdded = (what: string) => tried.has(what)

export function noteTry(what: string, path = ''): void {
  tried.set(what, familyOf(path))
}

export function forgetTry(what: string): void {
  tried.delete(what)
}

/** Who signs in next has tried nothing. */
export const forgetAllTries = () => tried.clear()

/** To be called with each answer, but those of writes. */
export function noteLook(path: string): void {
  if (tried.size === 0 || !/list$/i.test(path)) return
  for (const [what, family] of tried) if (family === familyOf(path)) tried.delete(what)
}
