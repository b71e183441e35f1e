/*
 * Keeps the agent's switch and record of activity, and works out its match history. The matches
 * are not stored here: agentMatches derives them anew from the challenges at each call, and
 * winRate turns such a list into a percentage.
 */
import { AGENT, challengesOf } from '../challenges/challenges'
import { isSeated } from '../challenges/challenge'
import { matchesOf } from '../games/matches'
import type { World } from '../world'
import { worldPart } from '../world-part'

/** The agent's switch, and what its engine has done. */
export const agentOf = worldPart((world) => ({
  isRunning: true,
  changedBy: 'system',
  changedAt: new Date(world.clock.now() - 6 * 3_600_000).toISOString(),
  reason: 'start of the service',
  /** "ai-service" as if an outside service answered. */
  source: 'local-fallback',
  tunings: 0,
  snapshots: [] as { notes: string; tags: string[]; at: string }[],
}))

/** The agent's matches, running ones too. */
export function agentMatches(world: World) {
  const all = [...challengesOf(world).all.values()].filter(
    (challenge) => isSeated(challenge, AGENT) && challenge.status !== 'waiting',
  )
  // A match without an end takes the day it was created, in UTC. A missing winner means a draw
  // only once the match is completed, as a running one has none either.
  return all.map(({ id, gameType, createdAt, endedAt, winnerId, status }) => ({
    gameType,
    day: new Date(endedAt ?? createdAt).toISOString().slice(0, 10),
    moves: matchesOf(world).find(id)?.turnNumber ?? 0,
    isOver: status === 'completed',
    isAbandoned: status === 'cancelled',
    isWon: winnerId === AGENT,
    isDraw: status === 'completed' && winnerId === null,
  }))
}

export type AgentMatch = ReturnType<typeof agentMatches>[number]

export const winRate = (matches: readonly AgentMatch[]): number => {
  // Draws stay in the total, while running and cancelled matches don't. Two wins in three give 667
  // after rounding, then 66.7; with nothing completed the rate is 0 and not a division by zero.
  const over = matches.filter(({ isOver }) => isOver)
  return over.length === 0 ? 0 : Math.round((1000 * over.filter(({ isWon }) => isWon).length) / over.length) / 10
}
