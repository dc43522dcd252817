// What the form does to a rule.
import type { SignConfigRequest } from '@/api/office/sign'
import type { SignClassReference, SignConfigRecord, SignPlace, SpecialDay, WorkDay } from '@/api/office/signRecords'
import { day } from '@/utils/formats'
import { partOf } from '@/utils/helpers/holes'
import { inPlace, withoutId } from '@/utils/helpers/mergedList'
import { dayAndWeekday } from '../signTexts'

const emptyClass: SignClassReference = { id: '', name: '', signTimeStr: '' }

export function tidySpecialDay(special: SpecialDay): SpecialDay {
  const { isRestDay, signClass, setDay } = special
  return { ...special, id: day(setDay), signClass: isRestDay ? '' : signClass, str: dayAndWeekday(setDay) }
}

/** A place is known by where it is. */
export const tidyPlace = (place: SignPlace): SignPlace => ({ ...place, id: String(place.location) })

export function received(rule: SignConfigRecord): SignConfigRecord {
  const { workDays, specialDays = [], signPlace = [] } = rule
  return {
    ...rule,
    workDays: inPlace(workDays),
    specialDays: specialDays.map(tidySpecialDay),
    signPlace: signPlace.map(tidyPlace),
  }
}

export function toRequest({
  workDays,
  specialDays,
  signPlace,
  signLimit = {},
  ...rule
}: SignConfigRecord): SignConfigRequest {
  const photoNumber = Number(signLimit.photoNumber ?? 0)
  return {
    ...rule,
    workDays: withoutId(workDays),
    signPlace: withoutId(signPlace),
    specialDays: withoutId(specialDays).map((special) => ({ ...special, setDay: day(special.setDay) })),
    signLimit: {
      ...partOf(signLimit, 'remarkMust'),
      photoMinute: Number(signLimit.photoMinute ?? 0),
      photoNumber,
      photoMust: photoNumber > 0 ? 1 : 0,
    },
  }
}

/** The week after a tap on one of its boxes. Workdays without a class take the default one, days off lose theirs. */
export function toggleWorkDay(week: readonly WorkDay[], tapped: WorkDay, defaultClass?: SignClassReference): WorkDay[] {
  return week.map((one) => {
    const isMust = one === tapped ? !one.isMust : Boolean(one.isMust)
    if (!isMust) return { ...one, isMust, signClass: { ...emptyClass } }
    return { ...one, isMust, signClass: one.signClass?.id ? one.signClass : { ...(defaultClass ?? emptyClass) } }
  })
}

export function withClass(signClass?: SignClassReference | null): Pick<WorkDay, 'isMust' | 'signClass'> {
  return { isMust: Boolean(signClass?.id), signClass: signClass ?? { ...emptyClass } }
}
