import { formatChallengeAmount } from '@/challenges/challenge-records'
import { useStakeOutcome } from '@/challenges/use-stake-outcome'
import { readBackgammonView } from '@/games/backgammon/backgammon-view'
import { BackgammonViewBoard } from '@/games/backgammon/backgammon-view-board'
import { notation, playedBetween } from '@/games/backgammon/played-between'
import { turnSeconds } from '@/matches/room/match-clocks'
import type { BoardProps } from '@/matches/table/boards/board-props'
import { usePlayedMeanwhile } from '@/matches/table/use-played-meanwhile'

export default function BackgammonOnPlay({ scene, play }: BoardProps) {
  const view = readBackgammonView(scene.room.view)
  const meanwhile = usePlayedMeanwhile(scene, (before, after) => {
    const [one, other] = [readBackgammonView(before), readBackgammonView(after)]
    const side = other?.myColor
    return one && other && side ? playedBetween(one, other, side).map((way) => notation(side, way)) : []
  })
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
        playedMeanwhile={meanwhile.moves}
        onPlay={(move) => {
          meanwhile.forget()
          play(move)
        }}
      />
    )
  )
}
