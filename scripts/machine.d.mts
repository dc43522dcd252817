/**
 * Declares the two browser lookups of machine.mjs for callers in TypeScript.
 */
export function findChromium(): string
export function hasWebKit(): boolean
