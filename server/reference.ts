/** How records point to one another. */
export interface Reference {
  id: string
  str: string
}

export function refer({ id, name }: { id: string; name: string }): Reference {
  return { id, str: name }
}
