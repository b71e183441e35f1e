/*
 * Lists fourteen sample players, u-201 to u-214, with figures derived from a few numbers each.
 * Payment operations and trust badges elsewhere are seeded with some of these ids, so renumbering
 * people would detach them.
 */
import type { NewUser } from './user-record'

type Person = Omit<NewUser, 'createdAt'>

/**
 * Everything but the names follows from the games played and won. For 201 with 212 played and 139
 * won, that gives account 40120201, 71 chess games with 46 wins, a balance of 312.75, 1060 wagered
 * and 1320.50 won. Chess figures are rounded because a third is seldom whole. The extras are
 * spread last, so they can replace a derived value.
 */
function person(id: number, username: string, nickname: string, played: number, won: number, more: Partial<Person> = {}): Person {
  return {
    id: `u-${id}`,
    username,
    nickname,
    accountId: String(40_120_000 + id),
    gamesPlayed: played,
    gamesWon: won,
    chessPlayed: Math.round(played / 3),
    chessWon: Math.round(won / 3),
    balance: won * 2.25,
    totalWagered: played * 5,
    totalWon: won * 9.5,
    ...more,
  }
}

/** People whom a player finds on the platform. Nobody signs in as them. */
export const people: Person[] = [
  person(201, 'huda_kassem', 'هدى', 212, 139, { vipLevel: 4, currentWinStreak: 6, longestWinStreak: 12, isOnline: true }),
  person(202, 'diego_ramos', 'Diego R.', 187, 104, { vipLevel: 3, longestWinStreak: 9, isOnline: true }),
  person(203, 'faisal_otaibi', 'فيصل العتيبي', 176, 98, { vipLevel: 3, currentWinStreak: 2, balanceCurrency: 'SAR' }),
  person(204, 'nadia_petrova', 'Nadia', 165, 101, { vipLevel: 3, longestWinStreak: 11, isOnline: true }),
  person(205, 'samir_haddad', 'Samir', 143, 66, { vipLevel: 2 }),
  person(206, 'amara_okafor', 'Amara', 131, 77, { vipLevel: 2, currentWinStreak: 4, isOnline: true }),
  person(207, 'mahmoud_said', 'محمود سعيد', 118, 52, { vipLevel: 2, balanceCurrency: 'EGP' }),
  person(208, 'elif_yilmaz', 'Elif', 96, 58, { vipLevel: 1, isOnline: true }),
  person(209, 'jonas_weber', 'Jonas', 74, 31, { vipLevel: 1, balanceCurrency: 'EUR' }),
  person(210, 'reem_qasim', 'ريم', 69, 40, { vipLevel: 1, longestWinStreak: 5 }),
  person(211, 'arjun_mehta', 'Arjun M.', 48, 22),
  person(212, 'salma_idrissi', 'سلمى', 33, 18, { isOnline: true }),
  person(213, 'tom_fletcher', 'Tom', 21, 7, { balanceCurrency: 'GBP' }),
  person(214, 'bilal_rahman', 'بلال', 9, 4),
]
