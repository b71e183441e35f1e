import { type ChallengeGame, gameOf } from '@/challenges/challenge-games'
import type { Challenge } from '@/challenges/challenge-records'
import { gameEntry } from '@/games/match/multiplayer-games'
import { GAME_TYPE_CATALOG } from '@/games/match/game-type-catalog'

export interface ChallengeFilter {
  search: string
  /** Ids of games; none stands for all. */
  games: readonly string[]
}

export const noFilter: ChallengeFilter = { search: '', games: [] }

export function filterChallengeList(
  challenges: readonly Challenge[],
  { search, games: picked }: ChallengeFilter,
  games: readonly ChallengeGame[],
): Challenge[] {
  const words = search.trim().toLowerCase()
  return challenges.filter((challenge) => {
    const game = gameOf(challenge, games)
    if (picked.length > 0 && (game === undefined || !picked.includes(game.id))) return false
    const { gameType, player1Name, player2Name, player3Name, player4Name } = challenge
    const shownNames = gameEntry(GAME_TYPE_CATALOG, game?.type ?? gameType.toLowerCase())
    const texts = [game?.name ?? gameType, shownNames?.name ?? '', shownNames?.nameAr ?? '', player1Name, player2Name, player3Name, player4Name]
    return texts.some((text) => text.toLowerCase().includes(words))
  })
}
