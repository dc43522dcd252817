import { now } from './clock'
import type { Staff } from './people'
import type { Reference } from './reference'

/** Somebody who has read a record, and when that was first */
export type Reading = Reference & { clientTeam: { str: string }; time: number }

export function readingBy({ id, name, clientTeam }: Staff, time = now()): Reading {
  return { id, str: name, clientTeam: { str: clientTeam.name }, time }
}

/** Answers the record, with the reader in its log. */
export function read<Logged extends { readLog: Reading[] }>(record: Logged, reader: Staff): Logged {
  if (record.readLog.every(({ id }) => id !== reader.id)) record.readLog.push(readingBy(reader))
  return record
}
