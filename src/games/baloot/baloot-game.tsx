import { useParams } from 'wouter'
import { personName } from '@/core/records/person-name'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { BalootBoard } from '@/games/baloot/baloot-board'
import { toBalootBoardState, winningTeam } from '@/games/baloot/baloot-board-state'
import { seatName } from '@/games/baloot/baloot-names'
import type { BalootMove } from '@/games/baloot/baloot-rules'
import { readBalootTable } from '@/games/baloot/baloot-table'
import { useBalootSounds } from '@/games/baloot/use-baloot-sounds'
import { teamNames } from '@/games/cards/seats'
import { facingTeams } from '@/games/match/cinematic-player'
import { cardGameSounds } from '@/games/match/game-sounds'
import { balootMatch } from '@/games/match/match-games'
import { matchOutcome } from '@/games/match/match-outcome'
import { MatchScreen } from '@/games/match/match-screen'
import { readPlayerNames } from '@/games/match/player-names'
import { ResultPanel } from '@/games/match/result-panel'
import { useGameWebSocket } from '@/games/match/use-game-web-socket'
import { useRefusalToast } from '@/games/match/use-match-toasts'

export default function BalootGame() {
  const { sessionId = null } = useParams()
  const { user } = useAuth()
  const { t } = useI18n()
  const match = useGameWebSocket(sessionId)
  useRefusalToast(match)
  const { gameResult, isSpectator, canPlayActions } = match
  const userId = String(user?.id ?? '')
  const state = toBalootBoardState(match.gameState)
  const table = readBalootTable(state ?? {}, userId, 0)
  const { playerOrder, seat, myTeam } = table

  const winner = state && gameResult ? winningTeam(state, gameResult.winner) : undefined
  useBalootSounds({ table: state && table, hasWon: gameResult && winner === myTeam })

  const names = readPlayerNames(state?.playerNames)
  const nameOf = (id: string) =>
    id === userId ? personName(user) : seatName(id, names, t('common.bot'))
  const send = (move: BalootMove) => {
    if (canPlayActions) match.makeMove(move)
  }
  return (
    <MatchScreen
      game={balootMatch}
      sessionId={sessionId}
      match={match}
      hasView={state !== null}
      intro={playerOrder.length > 0 ? { teams: facingTeams(playerOrder, nameOf) } : null}
    >
      {gameResult && (
        <ResultPanel
          game={balootMatch}
          outcome={matchOutcome({
            isDraw: false,
            isSpectator: isSpectator || winner === undefined,
            hasWon: winner === myTeam,
          })}
          reason={gameResult.reason}
          winner={teamNames(playerOrder, winner, nameOf)}
        />
      )}
      <BalootBoard
        gameState={state}
        playerId={isSpectator ? '__spectator__' : userId}
        playerPosition={seat}
        playerNames={Object.fromEntries(playerOrder.map((id) => [id, nameOf(id)]))}
        onPlayCard={(card) => send({ type: 'playCard', card })}
        onChooseTrump={(gameType, trumpSuit) => {
          if (canPlayActions) cardGameSounds.trumpSelected()
          send({ type: 'choose', gameType, trumpSuit })
        }}
        onPass={() => {
          if (canPlayActions) cardGameSounds.bidPass()
          send({ type: 'pass' })
        }}
      />
    </MatchScreen>
  )
}
