import type { User } from '../src/core/session/user'

/** A user as "/api/auth/me" answers it: nothing in here is secret. */
export interface UserRecord extends Required<User> {
  /** In US dollars. Only the ledger changes it. */
  readonly balance: number
  totalDeposited: number
  totalWithdrawn: number
  totalWagered: number
  totalWon: number
  gamesDrawn: number
  createdAt: string
}

/** What other players call somebody: the chosen nickname, else the user name. */
export const shownName = (user: UserRecord | undefined): string | undefined => user && (user.nickname || user.username)

export type NewUser = Pick<UserRecord, 'id' | 'username' | 'accountId' | 'createdAt'> & Partial<UserRecord>

export function userRecord(given: NewUser): UserRecord {
  return {
    nickname: null,
    firstName: null,
    lastName: null,
    email: null,
    emailVerified: false,
    phone: null,
    phoneVerified: false,
    profilePicture: null,
    coverPhoto: null,
    role: 'player',
    balance: 0,
    balanceCurrency: 'USD',
    stealthMode: false,
    isOnline: false,
    blockedUsers: [],
    mutedUsers: [],
    totalDeposited: 0,
    totalWithdrawn: 0,
    totalWagered: 0,
    totalWon: 0,
    gamesPlayed: 0,
    gamesWon: 0,
    gamesDrawn: 0,
    currentWinStreak: 0,
    longestWinStreak: 0,
    vipLevel: 0,
    chessWon: 0,
    chessPlayed: 0,
    freePlayCount: 0,
    ...given,
  }
}
