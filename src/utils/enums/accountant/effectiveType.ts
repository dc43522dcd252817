import { type EnumRecord, getEnumById } from '../EnumMaker'
import type { BillTypes } from './bill'
import type { ContractTypes } from './contract'

type FixedTypes = typeof BillTypes | typeof ContractTypes

/** An entry of a company's tree of types. `top` is its path from the root. */
type ChosenType = { id?: string; top?: readonly ({ id?: string } | null | undefined)[] | null } | null | undefined

/** The fixed type that decides which fields a form shows: the root, or below 维保 the level under it. */
export function effectiveType(types: FixedTypes, chosen: ChosenType) {
  const root = chosen?.top?.[0]?.id || chosen?.id
  return getEnumById<EnumRecord>(types, root === types.videru.id ? chosen?.top?.[1]?.id || root : root)
}

/** The same for an information page, which goes by the path alone and shows 维保 itself as 保养. */
export function displayedType(types: FixedTypes, chosen: ChosenType) {
  const [root, second] = [chosen?.top?.[0]?.id, chosen?.top?.[1]?.id]
  return getEnumById<EnumRecord>(types, root === types.videru.id ? second || types.maintain.id : root)
}
