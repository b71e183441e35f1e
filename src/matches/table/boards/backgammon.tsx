import { formatChallengeAmount } from '@/challenges/challenge-records'
import { useStakeOutcome } from '@/challenges/stake-line'
import { readBackgammonView } from '@/games/backgammon/backgammon-view'
import { BackgammonViewBoard } from '@/games/backgammon/backgammon-view-board'
import { turnSeconds } from '@/matches/room/match-clocks'
import type { BoardProps } from '@/matches/table/boards/board-props'

export default function BackgammonOnPlay({ scene, play }: BoardProps) {
  const view = readBackgammonView(scene.room.view)
  const { betAmount, currencyType } = scene.challenge
  const outcome = useStakeOutcome(scene.challenge)
  const isAtStake = betAmount > 0 && outcome?.isFee === false
  return (
    view && (
      <BackgammonViewBoard
        view={view}
        isRunning={scene.isPlaying}
        isSpectator={scene.isSpectator}
        timeLeft={turnSeconds(scene.session, scene.challenge)}
        stake={isAtStake ? formatChallengeAmount(betAmount, currencyType) : undefined}
        onPlay={play}
      />
    )
  )
}
