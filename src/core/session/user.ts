import { isRecord } from '@/core/records/read-values'

/** The signed-in user, as the server describes it. */
export interface User {
  id: string
  username: string
  nickname?: string | null
  accountId?: string | null
  firstName?: string | null
  lastName?: string | null
  email?: string | null
  emailVerified?: boolean
  phone?: string | null
  phoneVerified?: boolean
  profilePicture?: string | null
  coverPhoto?: string | null
  role?: string
  /** In US dollars. */
  balance?: number | string
  balanceCurrency?: string
  stealthMode?: boolean
  isOnline?: boolean
  blockedUsers?: string[]
  mutedUsers?: string[]
  totalDeposited?: number | string
  totalWithdrawn?: number | string
  totalWagered?: number | string
  totalWon?: number | string
  gamesPlayed?: number
  gamesWon?: number
  currentWinStreak?: number
  longestWinStreak?: number
  vipLevel?: number
  chessWon?: number
  chessPlayed?: number
  freePlayCount?: number
}

export function isUser(value: unknown): value is User {
  return isRecord(value) && value.id !== undefined && value.id !== null
}

/** The record in an answer. Ids are compared as texts everywhere, whatever the server sends. */
export const readUser = (value: unknown): User | null => (isUser(value) ? { ...value, id: String(value.id) } : null)
