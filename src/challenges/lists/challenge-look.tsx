import { type ChallengeGame, gameOf, gameStyle } from '@/challenges/challenge-games'
import type { Challenge, ChallengeRating } from '@/challenges/challenge-records'
import { rankStyle } from '@/challenges/rank-style'
import { useGameLook } from '@/games/match/use-game-look'
import { capitalised } from '@/core/helpers/capitalised'
import { GameTile } from '@/games/art/game-tile'
import { Badge } from '@/kit/badge'
import { cn } from '@/kit/cn'

export function RatingBadge({ rating }: { rating: ChallengeRating | null }) {
  if (rating === null) return null
  const { rank, winRate, wins, losses } = rating
  return (
    <Badge dir="ltr" className={cn('tabular', rankStyle(rank))}>
      {winRate}% ({wins}W/{losses}L)
    </Badge>
  )
}

interface ChallengeGameProps {
  challenge: Challenge
  games: readonly ChallengeGame[]
}

export function ChallengeTile({ challenge, games }: ChallengeGameProps) {
  const type = gameOf(challenge, games)?.type ?? challenge.gameType.toLowerCase()
  const { icon, color } = gameStyle(type)
  return <GameTile game={type} icon={icon} color={color} className="rounded-full" />
}

/** The game as the rest of the platform calls it; one that nobody knows goes by its type. */
export function GameName({ challenge, games }: ChallengeGameProps) {
  const type = gameOf(challenge, games)?.type ?? challenge.gameType.toLowerCase()
  const { name } = useGameLook()(type)
  return name === type ? capitalised(type) : name
}
