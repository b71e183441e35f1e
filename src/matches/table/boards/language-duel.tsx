import { LanguageDuelPanel } from '@/matches/language-duel/language-duel-panel'
import { playerNamesOf } from '@/matches/room/seat-names'
import type { BoardProps } from '@/matches/table/boards/board-props'

export default function LanguageDuelOnPlay({ scene, play }: BoardProps) {
  const { room, isSpectator, canAct, challenge, userId } = scene
  const submit = (answerText: string, responseMs: number) => void play({ type: 'submit_answer', answerText, responseMs })
  return (
    <LanguageDuelPanel
      playerView={room.view}
      playerNames={playerNamesOf(challenge)}
      ownId={userId}
      isSpectator={isSpectator}
      canPlay={canAct}
      onSubmitAnswer={canAct ? submit : undefined}
    />
  )
}
