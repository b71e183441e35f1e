import { isRecord, readNumber, readText, textOf } from '@/core/records/read-values'

/** One movement of a player's dollar balance, or a request that is to become one. */
export interface Transaction {
  id: string
  userId: string
  /** "deposit", "withdrawal", "stake", "win", "bonus", "reward", "refund", "commission" … */
  type: string
  /** "pending", "completed", "approved", "rejected", "cancelled" … */
  status: string
  /** In dollars, as the server writes it, without a sign; nothing where it can't be read. */
  amount?: string
  createdAt: string
  /** What the player quotes when asking about it. */
  reference: string
  /** The payer's own reference, where it is another one. */
  paymentReference?: string
  /** What it was for: how a request is paid, a match, a trade. */
  description: string
}

export function readTransaction(value: unknown): Transaction | undefined {
  const id = isRecord(value) ? readText(value.id) : undefined
  if (!isRecord(value) || id === undefined) return undefined
  const paymentReference = readText(value.referenceId) || undefined
  const reference = readText(value.publicReference) || paymentReference || id
  return {
    id,
    userId: textOf(value.userId),
    type: textOf(value.type),
    status: textOf(value.status),
    amount: readNumber(value.amount) === undefined ? undefined : readText(value.amount),
    createdAt: textOf(value.createdAt),
    reference,
    paymentReference: paymentReference === reference ? undefined : paymentReference,
    description: textOf(value.description),
  }
}

const CREDITS = ['deposit', 'win', 'bonus', 'reward', 'refund']

export const isCredit = (type: string): boolean => CREDITS.includes(type)
