import { queryOptions } from '@tanstack/react-query'
import type { LucideIcon } from 'lucide-react'
import type { Challenge } from '@/challenges/challenge-records'
import { namesReadsOf } from '@/core/api/changed-reads'
import { isRecord, readList, readNumber, readText } from '@/core/records/read-values'
import { DEFAULT_GAME_TYPE_STYLE, GAME_TYPE_STYLES, type GameTypeStyle } from '@/games/match/game-type-catalog'

/** A game in which challenges can be made. */
export interface ChallengeGame {
  id: string
  name: string
  /** The lower-cased name: the `gameType` of its challenges. */
  type: string
  /** Limits of a stake, where staff have set any. */
  minBet?: number
  maxBet?: number
  /** Staff allow no new challenges; existing ones are played. */
  isClosed?: boolean
}

function readChallengeGame(value: unknown): ChallengeGame | undefined {
  if (!isRecord(value)) return undefined
  const [id, name] = [readText(value.id), readText(value.name)]
  if (!id || !name) return undefined
  return {
    id,
    name,
    type: name.toLowerCase(),
    minBet: readNumber(value.minBet),
    maxBet: readNumber(value.maxBet),
    isClosed: value.challengesEnabled === false,
  }
}

const readGames = (answer: unknown) => readList(answer, readChallengeGame)

export const challengeGamesQuery = queryOptions<unknown, Error, ChallengeGame[]>({
  queryKey: ['/api/games', { section: 'challenges', status: 'active' }],
  select: readGames,
})

/** Challenges name their game by its type, older ones by its id. */
export function gameOf({ gameType }: Pick<Challenge, 'gameType'>, games: readonly ChallengeGame[]): ChallengeGame | undefined {
  const type = gameType.toLowerCase()
  return games.find((game) => game.type === type || game.id === gameType)
}

export const gameStyle = (type: string): GameTypeStyle =>
  (Object.hasOwn(GAME_TYPE_STYLES, type) && GAME_TYPE_STYLES[type]) || DEFAULT_GAME_TYPE_STYLE
export const gameIcon = (type: string): LucideIcon => gameStyle(type).icon

namesReadsOf('games', [['/api/games']])
