import type { StaffInfo } from '@/api/staff'
import type { Contact } from '@/api/user/contact'

/** Somebody of the company as the directory shows them. */
export interface Person {
  id: string
  name: string
  mobile: string
  avatar?: string
  department: string
  isSelf: boolean
  /** Works in the viewer's department or below it. */
  isChild: boolean
  /** Under which they are found, "#" where the name begins with none. */
  letter: string
}

export const letters = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ#']

export function toPerson({ id, name, mobile, headimgurl, clientTeam, PY }: Contact, viewer?: StaffInfo): Person {
  const isSelf = id === viewer?.id
  const ownDepartment = viewer?.clientTeam?.id
  const isBelow = (step: { id: string; fid?: string }) => step.id === ownDepartment || step.fid === ownDepartment
  const initial = PY?.str?.[0]?.[0]?.toUpperCase() ?? ''
  return {
    id,
    name: name ?? '',
    mobile: mobile ?? '',
    avatar: headimgurl,
    department: clientTeam?.name ?? '',
    isSelf,
    isChild: !isSelf && Boolean(ownDepartment) && Boolean(clientTeam?.top?.some(isBelow)),
    letter: /^[A-Z]$/.test(initial) ? initial : '#',
  }
}

interface Group {
  letter: string
  people: Person[]
}

/** Those whose name or number holds the words, under their letters. Letters without anybody are left out. */
export function groupPeople(people: readonly Person[], words: string): Group[] {
  const found = people.filter(({ name, mobile }) => name.includes(words) || mobile.includes(words))
  return letters
    .map((letter) => ({ letter, people: found.filter((person) => person.letter === letter) }))
    .filter((group) => group.people.length > 0)
}
