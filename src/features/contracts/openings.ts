import type { FormOpening } from '@/mixins/formTarget'

/** Chooses the server's calls, and goes on to the pages that are opened from there. */
type Role = { role?: string }

export type FinanceListOpening = { query: Role & { tab?: string } }
export type FinanceInfoOpening = { query: Role & { id: string }; replies: 'deleted' }
export type FinanceFormOpening = FormOpening & { query: Role & { nature?: string } }

export const subjects = { contract: '合同', bill: '账单' }
export type Subject = keyof typeof subjects
