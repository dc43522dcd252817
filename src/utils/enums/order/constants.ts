/** Milliseconds of quiet after the last change, before marks and remarks save themselves. */
export const OrderAutoSaveDebounceTimeout = 2000

/** Where the company has set nothing: the photos that a proof needs, and the minutes for which it is asked. */
export const OrderLocationProofDefaults = { minimumImageCount: 1, availableTimeout: 5 } as const
export const OrderLocationProofMaximumImageCount = 9

/** Days to the next maintenance, for an order without a `space` of its own. */
export const OrderMaintainDefaultSpaceDays = 15

/** The score of an inspection before its deductions. */
export const OrderInspectScoreBaseValue = 100

// Permission keys. They are never called.
export const OrderLocationProofPermissionURL = '/special/user/locationProof'
export const OrderMaintainCheatPermissionURL = '/weixin/videru.maintain/cheat'
export const OrderRepairCheatPermissionURL = '/weixin/videru.repair/cheat'
export const OrderRepairFaultLibraryPermissionURL = '/weixin/videru.repair/faultLib_component'

// The names under which the screen of an order lends things to its sections.
export const OrderAutoSaveControllerProvideKey = '__orderAutoSaveController'
export const OrderLocationProofProvideKey = 'OrderLocationProofProvideKey'
