import { clonePlain } from './clone'

// Records declare each of their fields once, with what it is when nothing is given.

/** Gives a new record copies of the values it has fields for. Files may hold more, and less. */
export function fillRecord<T extends object>(record: T, given: Partial<T>): T {
  for (const name of Object.keys(record) as (keyof T)[]) {
    const value = given[name]
    if (value !== undefined && value !== null) record[name] = clonePlain(value)
  }
  return record
}

export function pickFields<T extends object, Name extends keyof T>(
  record: T,
  names: readonly Name[],
): Pick<T, Name> {
  const picked = {} as Pick<T, Name>
  for (const name of names) picked[name] = record[name]
  return picked
}
