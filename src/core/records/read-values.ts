export function isRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null && !Array.isArray(value)
}

/** Where anything but a record counts as an empty one. */
export const recordOf = (value: unknown): Record<string, unknown> => (isRecord(value) ? value : {})

/** Ids and names may come as numbers; anything else is no text. */
export function readText(value: unknown): string | undefined {
  return typeof value === 'string' || typeof value === 'number' ? String(value) : undefined
}

/** Money often travels as decimal text. */
export function readNumber(value: unknown): number | undefined {
  const number = typeof value === 'string' && value.trim() !== '' ? Number(value) : value
  return typeof number === 'number' && Number.isFinite(number) ? number : undefined
}

/** Where an absent text counts as an empty one. */
export const textOf = (value: unknown): string => readText(value) ?? ''

/** Where an absent figure counts as 0. */
export const numberOf = (value: unknown): number => readNumber(value) ?? 0

/** The entries that can be read; anything but a list counts as an empty one. */
export function readList<Entry>(value: unknown, readEntry: (entry: unknown) => Entry | undefined | null): Entry[] {
  if (!Array.isArray(value)) return []
  return value.map(readEntry).filter((entry): entry is Entry & {} => entry !== undefined && entry !== null)
}

/** Reads a record that is worth nothing without its id. */
export function withId<Entry>(read: (record: Record<string, unknown>, id: string) => Entry) {
  return (value: unknown): Entry | undefined => {
    const id = isRecord(value) ? readText(value.id) : undefined
    return isRecord(value) && id ? read(value, id) : undefined
  }
}

/** What a reader makes of a value: `type Offer = Read<typeof readOffer>`. */
export type Read<Reader extends (value: unknown) => unknown> = NonNullable<ReturnType<Reader>>

/** React stops at an object where a text belongs: whatever came from outside, as a text. */
export function shownText(value: unknown): string {
  if (value === undefined || value === null) return ''
  return typeof value === 'object' ? JSON.stringify(value) : String(value)
}
