import { isRecord, textOf } from '@/core/records/read-values'

type Texts<Name extends string> = Readonly<Record<Name, string>>

/** Reads records of which only texts are shown; absent ones are empty. */
export const readTexts =
  <Name extends string>(...names: Name[]) =>
  (value: unknown): Texts<Name> | undefined =>
    isRecord(value) ? (Object.fromEntries(names.map((name) => [name, textOf(value[name])])) as Texts<Name>) : undefined
