/*
 * Connects a live match to the domino screen. The socket hook delivers an untyped game state,
 * which is checked, read into a table and then feeds the sounds, labels, scores and board. Moves
 * travel the other way through `play`, which converts them and hands them to the socket; a refusal
 * comes back separately as the match's move error. Once there is a result, a panel with the
 * outcome joins the board.
 */
import { useParams } from 'wouter'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { DominoChallengeContainer } from '@/games/domino/domino-challenge-container'
import type { DominoTableMove } from '@/games/domino/domino-table'
import {
  actionEntry,
  hasWonDomino,
  isDominoView,
  readDominoTable,
  refusalText,
  scoreRows,
  toDominoMove,
} from '@/games/domino/domino-view'
import { seatLabel } from '@/games/domino/seat-label'
import { useDominoSounds } from '@/games/domino/use-domino-sounds'
import { dominoMatch } from '@/games/match/match-games'
import { matchOutcome } from '@/games/match/match-outcome'
import { MatchScreen } from '@/games/match/match-screen'
import { ResultPanel } from '@/games/match/result-panel'
import { MOVE_LOST } from '@/games/match/server-frames'
import { useGameWebSocket } from '@/games/match/use-game-web-socket'
import { useSpectatorToast } from '@/games/match/use-match-toasts'
import { Button } from '@/kit/button'
import { toast } from '@/kit/toast-manager'

export default function DominoGame() {
  const { sessionId = null } = useParams()
  const { user } = useAuth()
  const { t, textOr } = useI18n()
  const tellSpectator = useSpectatorToast()
  const match = useGameWebSocket(sessionId)
  const { gameState, gameResult: result, opponent, isSpectator, connectionStatus } = match
  // A string, because it is compared with player ids that are strings; empty while no user is
  // known.
  const userId = String(user?.id ?? '')
  // Stays null until the state passes the check, and MatchScreen is told so through `hasView`.
  const view = isDominoView(gameState) ? gameState : null
  // Reading an empty object gives a table even before the first state, so the code below needs no
  // branch for it.
  const table = readDominoTable(view ?? {})
  // A spectator never has the turn, whatever the view says.
  const isMyTurn = !isSpectator && view?.isMyTurn === true
  // Either sign is enough: the view can say 'finished' while there is no result yet.
  const isOver = result !== null || view?.gamePhase === 'finished'
  const isRunning = view !== null && !isOver
  const hasWon = result !== null && !result.isDraw && hasWonDomino(result.winner, userId, table.playerOrder)
  // Also reads 'defeat' while there is no result, so it must not be used alone; the sounds get
  // `result && ending`, which is null until then.
  const ending = result?.isDraw ? 'blocked' : hasWon ? 'victory' : 'defeat'
  useDominoSounds({ table: view && table, isMyTurn, isRunning, ending: result && ending })

  // Tries the viewer first, then the opponent's username, and falls back to a label for the seat.
  const nameOf = (playerId: string) => {
    if (playerId === userId) return t('domino.you')
    return playerId === opponent?.id ? opponent.username : seatLabel(playerId, table, t)
  }
  // Returns whether the move went out, not whether it was accepted.
  const play = (move: DominoTableMove) => {
    if (isSpectator) {
      tellSpectator()
      return false
    }
    // Cleared before sending, so that an earlier refusal does not seem to belong to this move.
    match.clearMoveError()
    const isSent = match.makeMove(toDominoMove(move, table.myHand))
    if (!isSent) toast({ title: t('common.error'), description: t('common.retry') })
    return isSent
  }

  // A lost move has its own text; other errors are worded by `refusalText`.
  const isMoveLost = match.moveErrorKey === MOVE_LOST
  const refusal = isMoveLost ? t('challenge.moveLost') : refusalText(match.moveError, match.moveErrorKey, textOr)
  const players = table.playerOrder ?? []
  // With players '7' and '9' and the viewer '7' this is '9'. For a spectator, who matches neither,
  // it is the first player.
  const other = players.find((playerId) => playerId !== userId) ?? ''
  // The intro names an opponent only when there are exactly two players. In the summary, spreading
  // a null result adds nothing, and the keys after the spread win over those of the result, so
  // `isDraw` is a boolean either way.
  return (
    <MatchScreen
      game={dominoMatch}
      sessionId={sessionId}
      match={match}
      hasView={view !== null}
      intro={{ opponent: players.length === 2 ? { id: other, username: table.playerNames?.[other] ?? t('domino.opponent') } : undefined }}
    >
      <DominoChallengeContainer
        boardState={table}
        currentTurn={view?.currentTurn}
        isMyTurn={isMyTurn}
        isSpectator={isSpectator}
        status={isOver ? 'finished' : 'playing'}
        onMove={play}
        dominoResyncing={connectionStatus === 'reconnecting' || connectionStatus === 'syncing'}
        dominoMoveError={refusal}
        timeline={table.lastAction ? [actionEntry(table.lastAction, table.boardTiles.length, { userId, nameOf, t })] : []}
        scoreRows={scoreRows(table, nameOf)}
        endgameSummary={{
          ...result,
          isFinished: isOver,
          isDraw: result?.isDraw ?? false,
          winnerLabel: result?.winner ? nameOf(result.winner) : undefined,
        }}
      />
      {refusal && (
        <Button variant="outline" size="sm" className="self-center" onClick={match.clearMoveError}>
          {t('common.close')}
        </Button>
      )}
      {result && (
        // It sticks to the screen's lower edge, where a player sees it without scrolling down.
        <div className="sticky bottom-20 z-10 rounded-lg bg-background md:bottom-4 md:mx-auto md:w-full md:max-w-xl">
          <ResultPanel
            game={dominoMatch}
            outcome={matchOutcome({ isDraw: result.isDraw, isSpectator, hasWon })}
            reason={result.isDraw ? 'blocked' : result.reason}
            winner={result.winner ? nameOf(result.winner) : undefined}
            className="*:last:ms-auto"
          />
        </div>
      )}
    </MatchScreen>
  )
}
