/*
 * Moves the held stakes of a challenge when it completes or is withdrawn, and writes the outcome
 * into the players' records. The ledger knows the stakes by the challenge id and either gives them
 * back whole or releases them against a list of shares. A stake of 0 moves no money. Counting
 * results is separate from paying and changes the user records in place.
 */
import { ledgerOf } from '../ledger'
import type { World } from '../world'
import { type Challenge, playersOf, winningSeats } from './challenge'
import { payouts } from './payouts'

/** Pays the stakes of a completed challenge out. */
export function settleStakes(world: World, challenge: Challenge, hasSurrendered: boolean): void {
  const { id, stake, isFriendly, winnerId, shares } = challenge
  const ledger = ledgerOf(world)
  if (stake === 0) return
  // The order matters: a friendly challenge without a winner is released too, not given back.
  if (isFriendly) ledger.release(id)
  else if (winnerId === null) ledger.giveBack(id)
  else ledger.release(id, payouts(challenge, winnerId, hasSurrendered, shares))
}

/** Gives the stakes of a waiting challenge back, the creator's without a penalty in percent. */
export function refundStakes(world: World, challenge: Challenge, penaltyPercent: number): void {
  const { id, stake, seats } = challenge
  const ledger = ledgerOf(world)
  // 1000 cents at 5 percent cost 50; 10 cents at 4 percent round to 0, so everything goes back.
  const penalty = Math.round((stake * penaltyPercent) / 100)
  if (stake === 0) return
  if (penalty === 0) return ledger.giveBack(id)
  const shares = playersOf(challenge).map((userId) => ({
    userId,
    cents: userId === seats[0] ? stake - penalty : stake,
    type: 'refund',
  }))
  // At 100 percent the creator's share is 0 and is left out.
  ledger.release(
    id,
    shares.filter(({ cents }) => cents > 0),
  )
}

/** What the players' records say of their matches. */
export function countResult(world: World, challenge: Challenge): void {
  const winners = challenge.winnerId === null ? [] : winningSeats(challenge, challenge.winnerId)
  for (const id of playersOf(challenge)) {
    const user = world.users.get(id)
    if (user === undefined) continue
    const hasWon = winners.includes(id)
    const isChess = challenge.gameType === 'chess'
    user.gamesPlayed += 1
    user.gamesWon += hasWon ? 1 : 0
    user.gamesDrawn += challenge.winnerId === null ? 1 : 0
    user.chessPlayed += isChess ? 1 : 0
    user.chessWon += isChess && hasWon ? 1 : 0
    // A draw leaves the streak as it was; only a loss resets it.
    if (challenge.winnerId !== null) user.currentWinStreak = hasWon ? user.currentWinStreak + 1 : 0
    user.longestWinStreak = Math.max(user.longestWinStreak, user.currentWinStreak)
  }
}
