/*
 * Joins a live backgammon match to its screen. The session id from the route opens the match
 * connection, whose raw game state is read into a checked view; while that view is null,
 * MatchScreen is told so and no board is drawn. The same view feeds the sounds, the board and the
 * side panel. Moves travel the other way: the board calls send, which passes them to the match or
 * tells the spectator why nothing happens. Once a result exists, its panel joins the info beside
 * the board.
 */
import { useParams } from 'wouter'
import { personName } from '@/core/records/person-name'
import { useAuth } from '@/core/session/auth-provider'
import type { TranslationKey } from '@/core/translation/english'
import { useI18n } from '@/core/translation/i18n-provider'
import { readBackgammonView } from '@/games/backgammon/backgammon-view'
import { type BackgammonMove, BackgammonViewBoard } from '@/games/backgammon/backgammon-view-board'
import { GameInfo } from '@/games/backgammon/game-info'
import { useBackgammonSounds } from '@/games/backgammon/use-backgammon-sounds'
import { backgammonMatch } from '@/games/match/match-games'
import { matchOutcome } from '@/games/match/match-outcome'
import { MatchScreen } from '@/games/match/match-screen'
import { nearerPlayerName, readPlayerNames } from '@/games/match/player-names'
import { ResultPanel } from '@/games/match/result-panel'
import { useGameWebSocket } from '@/games/match/use-game-web-socket'
import { useRefusalToast, useSpectatorToast } from '@/games/match/use-match-toasts'

/**
 * Keyed by the reason of a result. A reason that isn't listed gives undefined, and the result
 * panel then gets no detail line.
 */
const WIN_TEXTS: Readonly<Record<string, TranslationKey>> = {
  backgammon: 'backgammon.byBackgammon',
  gammon: 'backgammon.byGammon',
}

export default function BackgammonGame() {
  const { sessionId = null } = useParams()
  const { t } = useI18n()
  const { user } = useAuth()
  const match = useGameWebSocket(sessionId)
  const { opponent, gameResult, isSpectator, canPlayActions } = match
  // Text, because the winner of a result is compared with it by ===; a numeric id would never
  // match. Without a user it is the empty string.
  const userId = String(user?.id ?? '')
  const view = readBackgammonView(match.gameState)
  // Either sign of the end is enough: a result that has arrived or a view in the phase 'finished'.
  // The board is disabled and its time limit set to 0 as soon as one of them holds.
  const isRunning = view !== null && gameResult === null && view.gamePhase !== 'finished'
  useBackgammonSounds(view, isRunning, gameResult, userId)
  useRefusalToast(match)
  const tellSpectator = useSpectatorToast()

  const winText = WIN_TEXTS[gameResult?.reason ?? '']
  // The last gate before the connection: whatever the board offers, a move goes out only while
  // canPlayActions holds.
  const send = (move: BackgammonMove) => {
    if (canPlayActions) match.makeMove(move)
    else tellSpectator()
  }
  return (
    <MatchScreen
      game={backgammonMatch}
      sessionId={sessionId}
      match={match}
      hasView={view !== null}
      intro={{ opponent: opponent ?? undefined }}
    >
      {view && (
        <div className="grid gap-4 max-sm:mt-2 sideways:relative lg:grid-cols-[minmax(0,1fr)_18rem]">
          <div className="mx-auto w-full max-w-[min(44rem,max(20rem,(100dvh-17rem)*1.1))] min-w-0 sideways:max-w-none">
            <BackgammonViewBoard view={view} isRunning={isRunning} isSpectator={isSpectator} onPlay={send} />
          </div>
          <div className="flex min-w-0 flex-col gap-4 max-lg:contents">
            <GameInfo
              side={view.myColor}
              username={personName(user)}
              watched={nearerPlayerName(match.gameState?.playerNames, opponent?.id)}
              opponent={opponent && opponent.username}
              bar={view.bar}
              borneOff={view.borneOff}
            />
            {gameResult && (
              <ResultPanel
                game={backgammonMatch}
                outcome={matchOutcome({
                  isDraw: gameResult.winner === null,
                  isSpectator,
                  hasWon: gameResult.winner === userId,
                })}
                reason={gameResult.reason}
                detail={winText && t(winText)}
                winner={readPlayerNames(match.gameState?.playerNames)[gameResult.winner ?? '']}
                // Held sideways, a phone has room for it beside the board, below the trays.
                className="max-lg:order-first sideways:absolute sideways:end-0 sideways:top-40 sideways:w-[calc(100%-(100dvh-4.5rem)*1.15-1rem)]"
              />
            )}
          </div>
        </div>
      )}
    </MatchScreen>
  )
}
