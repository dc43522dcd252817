import { duration } from '@/utils/formats'

// How the figures of both score pages are shown.
export const questionCount = (count = 0): string => `${count} 题`
export const timeTaken = (seconds?: number): string => duration(seconds || 0)
