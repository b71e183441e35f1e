import { type Read, readNumber, readText, textOf, withId } from '@/core/records/read-values'

/** One movement of a player's dollar balance, or a request that is to become one. */
export type Transaction = Read<typeof readTransaction>

export const readTransaction = withId((transaction, id) => {
  const paymentReference = readText(transaction.referenceId) || undefined
  const reference = readText(transaction.publicReference) || paymentReference || id
  return {
    id,
    userId: textOf(transaction.userId),
    /** "deposit", "withdrawal", "stake", "win", "bonus", "reward", "refund", "commission" … */
    type: textOf(transaction.type),
    /** "pending", "completed", "approved", "rejected", "cancelled" … */
    status: textOf(transaction.status),
    /** In dollars, as the server writes it, without a sign; nothing where it can't be read. */
    amount: readNumber(transaction.amount) === undefined ? undefined : readText(transaction.amount),
    createdAt: textOf(transaction.createdAt),
    /** What the player quotes when asking about it. */
    reference,
    /** The payer's own reference, where it is another one. */
    paymentReference: paymentReference === reference ? undefined : paymentReference,
    /** What it was for: how a request is paid, a match, a trade. */
    description: textOf(transaction.description),
  }
})

const CREDITS = ['deposit', 'win', 'bonus', 'reward', 'refund']

export const isCredit = (type: string): boolean => CREDITS.includes(type)
