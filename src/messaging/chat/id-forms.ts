import { readText } from '@/core/records/read-values'

type Numbered = 'user' | 'message'

const sentAs: Readonly<Record<string, Numbered>> = { receiverId: 'user', messageId: 'message', replyToId: 'message' }
const numbers = new Set<string>()

/** An id as the client compares it; `idsAsReceived` gives it back in the platform's form. */
export function readId(kind: Numbered, value: unknown): string | undefined {
  const id = readText(value)
  if (typeof value === 'number') numbers.add(`${kind} ${id}`)
  return id
}

/** The frame with those ids as numbers that the platform sends as numbers: it compares them exactly. */
export function idsAsReceived(frame: object): Record<string, unknown> {
  const isNumber = (field: string, value: unknown) => field in sentAs && numbers.has(`${sentAs[field]} ${value}`)
  return Object.fromEntries(
    Object.entries(frame).map(([field, value]) => [field, isNumber(field, value) ? Number(value) : value]),
  )
}
