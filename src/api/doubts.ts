// A write that adds has got no answer, so a second try may make a second record. That outlives the form and the dialog:
// it ends with the next success, or when the user sees the list that the record would be in.

interface Try {
  /** The path that its calls have in common */
  family: string
  /** The page on which it was asked for in a dialog */
  page?: string
}

const tried = new Map<string, Try>()

const familyOf = (path: string) => path.slice(0, path.lastIndexOf('/'))

export const mayBeAdded = (what: string) => tried.has(what)

export function noteTry(what: string, path = '', page?: string): void {
  tried.set(what, { family: familyOf(path), page })
}

export function forgetTry(what: string): void {
  tried.delete(what)
}

/** Who signs in next has tried nothing. */
export const forgetAllTries = () => tried.clear()

/** To be called with each answer, but those of writes. Some calls are named otherwise, though a `page` lists what they answer. */
export function noteLook(path = '', page?: string): void {
  if (!page && !/list$/i.test(path)) return
  for (const [what, one] of tried) {
    if (one.family === familyOf(path) || (page && one.page === page)) tried.delete(what)
  }
}
