/*
 * Turns the points of a finished round into match points. Projects are added before the teams are
 * compared, so they can save the choosers, and doubling for sun comes after it. The rounding at
 * the end divides a fixed total between the teams.
 */
import { otherTeam, teamOfSeat } from '../../src/games/cards/seats'
import { type Project, projectPoints } from './baloot-projects'
import { type Choice, type EndedRound, TRICKS } from './baloot-state'
import { forTeam, type Points, sum } from './trick-table'

const KABOOT_POINTS = { sun: 220, hokm: 250 }

export interface PlayedRound {
  choice: Choice
  tricks: Points
  /** Of the tricks taken, the last one's bonus included. */
  points: Points
  projects: readonly Project[]
}

/** Whoever chose the game and falls behind loses everything to the other team. */
export function scoreRound({ choice, tricks, points, projects }: PlayedRound): EndedRound {
  const { gameType } = choice
  const choosers = teamOfSeat(choice.seat)
  const defenders = otherTeam(choosers)
  const isKaboot = tricks.includes(TRICKS)
  // Taking all the tricks replaces the card points with a fixed amount; projects still come on
  // top.
  const taken = isKaboot ? forTeam(tricks[0] === TRICKS ? 0 : 1, KABOOT_POINTS[gameType]) : points
  const counted = sum(taken, projectPoints(projects))
  // A tie does not count as falling behind, and both teams then keep their points.
  const fair = counted[choosers] < counted[defenders] ? forTeam(defenders, counted[0] + counted[1]) : counted
  const factor = gameType === 'sun' ? 2 : 1
  const final: Points = [fair[0] * factor, fair[1] * factor]
  // A half is rounded down: 66 gives 7, but 65 gives 6. The choosers get the rest instead of being
  // rounded themselves, so 66 and 96 share floor(162 / 10) = 16 as 7 and 9.
  const defended = Math.ceil(final[defenders] / 10 - 0.5)
  const scores = sum(forTeam(defenders, defended), forTeam(choosers, Math.floor((final[0] + final[1]) / 10) - defended))
  return { gameType, points: final, scores, isKaboot, projects }
}
