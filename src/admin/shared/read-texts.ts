import { isRecord, readText, recordOf, textOf } from '@/core/records/read-values'

type Texts<Name extends string> = Readonly<Record<Name, string>>

/** Reads records of which only texts are shown; absent ones are empty. */
export const readTexts =
  <Name extends string>(...names: Name[]) =>
  (value: unknown): Texts<Name> | undefined =>
    isRecord(value) ? (Object.fromEntries(names.map((name) => [name, textOf(value[name])])) as Texts<Name>) : undefined

/** The same for records with an id: without one there is none. */
export const readTextsById =
  <Name extends string>(...names: Name[]) =>
  (value: unknown) =>
    readText(recordOf(value).id) ? readTexts<'id' | Name>('id', ...names)(value) : undefined
