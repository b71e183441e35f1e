import { readNumber, textOf } from '@/core/records/read-values'

/** The settings of a record that `usual` names; `read` gets what is stored, and what holds where that says nothing. */
export const readSettings = <Name extends string, Value>(
  record: Record<string, unknown>,
  usual: Readonly<Record<Name, Value>>,
  read: (stored: unknown, otherwise: Value) => Value,
) =>
  Object.fromEntries(
    Object.entries<Value>(usual).map(([name, otherwise]) => [name, read(record[name], otherwise)]),
  ) as Record<Name, Value>

export const storedText = (stored: unknown, otherwise: string): string => textOf(stored) || otherwise
export const storedNumber = (stored: unknown, otherwise: number): number => readNumber(stored) ?? otherwise
export const storedSwitch = (stored: unknown, otherwise: boolean): boolean => (typeof stored === 'boolean' ? stored : otherwise)
