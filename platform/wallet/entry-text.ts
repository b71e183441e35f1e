/*
 * Finds a readable text for a ledger movement from its reference alone. The reference doesn't say
 * what kind of record it belongs to, so entryText tries trades, challenges, game sessions,
 * tournaments and seeded matches in turn, and the first hit wins. If nothing matches the answer is
 * undefined, and the caller has to cope with that.
 */
import { catalogueOf } from '../catalogue/games'
import { type Challenge, playersOf } from '../challenges/challenge'
import { challengesOf } from '../challenges/challenges'
import { supportsOf } from '../challenges/supports'
import { tournamentsOf } from '../competition/tournaments'
import { sessionsOf } from '../external-games/game-sessions'
import { amountText } from '../trading/trades'
import { partnerOf, tradingOf } from '../trading/trading'
import { traderName } from '../trading-settings/trader-settings'
import type { World } from '../world'
import { seededMatches } from './seeds'

/** "Chess · yasmine_farouk" */
function matchText(world: World, challenge: Challenge, userId: string): string {
  // A game that has left the catalogue is shown by its type. Without other players the second part
  // is empty and is dropped along with its separator.
  const game = catalogueOf(world).multiplayer.find(({ key }) => key === challenge.gameType)
  const others = playersOf(challenge).filter((player) => player !== userId)
  return [game?.nameEn ?? challenge.gameType, others.map((player) => world.nameOf(player) ?? player).join(', ')]
    .filter((part) => part !== '')
    .join(' · ')
}

/** What a movement was for, by the record that it belongs to. */
export function entryText(world: World, userId: string, reference: string): string | undefined {
  const trade = tradingOf(world).trades.get(reference)
  if (trade) return `P2P · ${amountText(trade)} · ${traderName(world, partnerOf(trade, userId))}`
  // A support's reference leads to the challenge it was placed on; any other reference is tried as
  // a challenge id itself.
  const matchId = supportsOf(world).find(reference)?.challengeId ?? reference
  const challenge = challengesOf(world).all.get(matchId)
  if (challenge) return matchText(world, challenge, userId)
  const session = [...sessionsOf(world).values()].find(({ id }) => id === reference)
  if (session) return session.gameName
  // For tournaments only the part before the first colon is the id, so whatever follows it doesn't
  // matter here.
  return tournamentsOf(world).get(reference.split(':')[0] ?? '')?.name ?? seededMatches[reference]
}
