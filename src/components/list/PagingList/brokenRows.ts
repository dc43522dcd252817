import { logError } from '@/platform/logError'

const broken = new WeakSet<object>()

/** Makes what a list shows. A record on which that throws stays as it came, and a failure is drawn in its place. */
export function prepareRows<Row extends object, Shown>(rows: readonly Row[], prepare?: (row: Row) => Shown) {
  return rows.map((row) => {
    broken.delete(row)
    try {
      return prepare ? prepare(row) : row
    } catch (error) {
      logError(error)
      broken.add(row)
      return row
    }
  }) as Shown[]
}

export const isBroken = (row: object): boolean => broken.has(row)
