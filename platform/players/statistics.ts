/*
 * Works out player statistics, ranks and the house's revenue on demand, without storing any of
 * them. Profile figures combine the counters of the user record with the finished matches the
 * world still knows, while ranks rest on the user records alone. Revenue is added up match by
 * match from what was held and what was paid out.
 */
import { type Challenge, isSeated, playersOf, winningSeats } from '../challenges/challenge'
import { challengesOf } from '../challenges/challenges'
import { payouts } from '../challenges/payouts'
import { centsText, toCents } from '../ledger'
import type { UserRecord } from '../user-record'
import type { World } from '../world'
import { shownBadgeOf } from './badges'

/**
 * Keeps one decimal: 1 win in 3 games gives 333 / 10 = 33.3. No games give 0 instead of NaN.
 */
const percent = (won: number, played: number): number => (played === 0 ? 0 : Math.round((1000 * won) / played) / 10)

/**
 * Asks winningSeats instead of comparing ids, so everybody it lists counts as a winner. A draw has
 * no winnerId and is a win for nobody.
 */
function hasWon(challenge: Challenge, userId: string): boolean {
  return challenge.winnerId !== null && winningSeats(challenge, challenge.winnerId).includes(userId)
}

/** The player's finished matches, newest first. */
function matchesOf(world: World, userId: string): Challenge[] {
  // Newest goes by when a match was created, not by when it ended.
  return [...challengesOf(world).all.values()]
    .filter((challenge) => challenge.status === 'completed' && isSeated(challenge, userId))
    .toSorted((one, other) => other.createdAt - one.createdAt)
}

/**
 * The order matters: when older matches do not divide evenly, the first games here get the extra
 * ones.
 */
const otherGames = ['domino', 'backgammon', 'tarneeb', 'baloot', 'languageduel']

/** The user record counts chess by itself; matches from before the platform's start are spread over the other games. */
function gameStats(world: World, user: UserRecord) {
  const matches = matchesOf(world, user.id).filter(({ gameType }) => gameType !== 'chess')
  const known = otherGames.map((game) => {
    const played = matches.filter(({ gameType }) => gameType === game)
    return { game, played: played.length, won: played.filter((match) => hasWon(match, user.id)).length }
  })
  // With 50 games on the record, 12 of them chess and 4 known matches, 34 are left to spread. The
  // floor of 0 covers a record that counts fewer games than are known.
  const before = Math.max(0, user.gamesPlayed - user.chessPlayed - matches.length)
  const wonBefore = Math.max(0, user.gamesWon - user.chessWon - known.reduce((sum, { won }) => sum + won, 0))
  // Splits into whole parts that add up again: 34 over five games is 7, 7, 7, 7, 6.
  const part = (all: number, index: number) => Math.floor(all / otherGames.length) + (index < all % otherGames.length ? 1 : 0)
  return [
    { game: 'chess', played: user.chessPlayed, won: user.chessWon },
    ...known.map(({ game, played, won }, index) => ({
      game,
      played: played + part(before, index),
      won: won + part(wonBefore, index),
    })),
  ].map((entry) => ({ ...entry, winRate: percent(entry.won, entry.played) }))
}

/**
 * Names each field it hands out, so the rest of the record, such as the email, stays out of the
 * answer.
 */
export function playerStats(world: World, user: UserRecord) {
  const { id, username, nickname, profilePicture, coverPhoto, vipLevel, createdAt } = user
  const { gamesPlayed, gamesWon, currentWinStreak, longestWinStreak, totalWon } = user
  return {
    id,
    username,
    nickname,
    profilePicture,
    coverPhoto,
    vipLevel,
    createdAt,
    gamesPlayed,
    gamesWon,
    currentWinStreak,
    longestWinStreak,
    trustBadge: shownBadgeOf(world, id),
    winRate: percent(gamesWon, gamesPlayed),
    totalEarnings: centsText(toCents(totalWon)),
    gameStats: gameStats(world, user),
  }
}

/**
 * The result is told from the given player's side, but the scores stay in seat order whoever asks.
 */
export function playerMatches(world: World, userId: string) {
  return matchesOf(world, userId).map((challenge) => ({
    id: challenge.id,
    gameType: challenge.gameType,
    result: challenge.winnerId === null ? 'draw' : hasWon(challenge, userId) ? 'win' : 'loss',
    player1Score: challenge.finalScores[0],
    player2Score: challenge.finalScores[1],
    endedAt: new Date(challenge.endedAt ?? challenge.createdAt).toISOString(),
  }))
}

const measures: Readonly<Record<string, (user: UserRecord) => number>> = {
  wins: ({ gamesWon }) => gamesWon,
  earnings: ({ totalWon }) => totalWon,
  streak: ({ longestWinStreak }) => longestWinStreak,
}

/** From 1; 0 for somebody who has nothing to be ranked by. */
export function rankOf(world: World, user: UserRecord, sortBy: string): number {
  // An unknown sortBy ranks by wins.
  const measure = measures[sortBy] ?? measures.wins
  const own = measure?.(user) ?? 0
  if (own === 0) return 0
  // Counts only those strictly ahead, so equals share a rank: 9, 7, 7 and 4 wins rank 1, 2, 2 and
  // 4.
  return 1 + [...world.users.values()].filter((other) => (measure?.(other) ?? 0) > own).length
}

export function runningMatches(world: World): Challenge[] {
  return [...challengesOf(world).all.values()].filter(({ status }) => status === 'active')
}

/** What was held less what was paid, at the terms of that match, whatever staff have set since. */
function keptOf(match: Challenge): number {
  const { isFriendly, stake, winnerId, winReason, shares } = match
  // The whole stake of a friendly match is the house's fee, so no payouts are worked out.
  if (isFriendly) return stake
  // A draw leaves the house nothing.
  if (winnerId === null) return 0
  const paid = payouts(match, winnerId, winReason === 'resignation', shares)
  // Two stakes of 1000 with 1900 paid out leave 100.
  return paid.reduce((rest, { cents }) => rest - cents, stake * playersOf(match).length)
}

/** In cents: what the house has kept of matches for dollars that have ended since then. */
export function houseRevenue(world: World, since = 0): number {
  // A match without an end time counts as ended at 0: the default takes it in, any later start
  // leaves it out.
  return [...challengesOf(world).all.values()]
    .filter(({ status, account, endedAt }) => status === 'completed' && account === 'dollars' && (endedAt ?? 0) >= since)
    .reduce((sum, match) => sum + keptOf(match), 0)
}
