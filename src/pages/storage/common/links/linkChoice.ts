/** Without the link when it is among them, otherwise with it at the end. */
export function toggled<Link extends { id: string }>(links: readonly Link[], link: Link): Link[] {
  const others = links.filter(({ id }) => id !== link.id)
  return others.length < links.length ? others : [...links, link]
}
