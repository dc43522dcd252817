/*
 * Tells purchases and transfers apart by the id of the instore's type; without a type it is
 * neither.
 */
import type { InstoreHead } from '@/api/storage/instore'
import { StorageInstoreTypes } from '@/utils/enums/storage/instore'

/** Only these have prices. */
export const isProcurement = ({ type }: InstoreHead) => type?.id === StorageInstoreTypes.procurement.id
export const isTransfer = ({ type }: InstoreHead) => type?.id === StorageInstoreTypes.outstore.id
