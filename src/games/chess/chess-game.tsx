/*
 * Runs the page of one chess match, from the socket of its session to the board, clocks, moves and
 * chat. The raw state in match becomes a checked view, and from that view and the result follow
 * isActive and sideToMove, which steer the table, the clocks and the buttons. What the user does
 * goes back through the methods of match. ChessClocks wraps the whole screen, so the player rows
 * and the clock panel read the same countdown.
 */
import { useRef, useState } from 'react'
import { useParams } from 'wouter'
import { useAuth } from '@/core/session/auth-provider'
import { isolated } from '@/core/translation/isolated'
import { storedBoardTheme } from '@/games/chess/board-theme-choice'
import { BoardThemePicker } from '@/games/chess/board-theme-picker'
import type { BoardTheme } from '@/games/chess/board-themes'
import { ChessActionBar } from '@/games/chess/chess-action-bar'
import { ChessChatPanel } from '@/games/chess/chess-chat-panel'
import { ChessClockPanel, type ChessClockPanelProps } from '@/games/chess/chess-clock-panel'
import { ChessClocks, useChessClocks } from '@/games/chess/chess-clocks'
import { ChessMoveList } from '@/games/chess/chess-move-list'
import { ChessTable } from '@/games/chess/chess-table'
import { isChessOver, readChessView } from '@/games/chess/chess-view'
import { DrawOfferDialog } from '@/games/chess/draw-offer-dialog'
import { MovesAndChatButton } from '@/games/chess/moves-and-chat-button'
import { useChessSounds } from '@/games/chess/use-chess-sounds'
import { chessMatch } from '@/games/match/match-games'
import { matchOutcome } from '@/games/match/match-outcome'
import { MatchScreen } from '@/games/match/match-screen'
import { nearerPlayerName, readPlayerNames } from '@/games/match/player-names'
import { ResultPanel } from '@/games/match/result-panel'
import { useGameWebSocket } from '@/games/match/use-game-web-socket'
import { useDeclinedDrawToast, useRefusalToast } from '@/games/match/use-match-toasts'

export default function ChessGame() {
  const { sessionId = null } = useParams()
  const { user } = useAuth()
  // Made a string because it is compared with === to the winner of the result and to the senders
  // of chat messages.
  const userId = String(user?.id ?? '')
  const match = useGameWebSocket(sessionId)
  const { opponent, gameResult, canPlayActions, isSpectator, playerColor } = match
  // Passed as a function, not called here, so that React reads the stored theme for the first
  // state and not at each render.
  const [theme, setTheme] = useState(storedBoardTheme)
  // The column with clocks, moves and chat. On a narrow screen the grid has one column, so this
  // one lies below the board, and MovesAndChatButton gets it as its place.
  const below = useRef<HTMLDivElement>(null)
  const [isChoosingTheme, setIsChoosingTheme] = useState(false)

  // While this is null the table, the clock panel and the move list are left out.
  const view = readChessView(match.gameState)
  // Either sign ends the game: a result from the match, or a final position in the view. So the
  // board closes on checkmate even if gameResult is still null.
  const isActive = view !== null && gameResult === null && !isChessOver(view)
  // Null takes the turn from both sides and stops both clocks. The clocks can also stand during a
  // game: with clocksStand only the countdown gets null, and the table still learns whose move it
  // is.
  const sideToMove = isActive ? view.currentTurn : null
  useChessSounds(view, gameResult, userId)
  useRefusalToast(match)
  useDeclinedDrawToast(match.drawsDeclined)

  // Only spectators get a name here, for the subtitle. ChessTable looks up the same name for the
  // lower row, so both calls need the same arguments.
  const watched = isSpectator ? nearerPlayerName(match.gameState?.playerNames, opponent?.id) : undefined
  // Spectators see the board as white does.
  const side = playerColor === 'b' ? 'b' : 'w'
  const chooseTheme = (chosen: BoardTheme) => {
    setTheme(chosen)
    setIsChoosingTheme(false)
  }
  // A result whose winner is null counts as a draw. The draw offer shows only while the game is
  // active and the user may act, so an unanswered offer disappears when the game ends.
  return (
    <ChessClocks view={view} running={view?.clocksStand ? null : sideToMove}>
      <MatchScreen
        game={chessMatch}
        sessionId={sessionId}
        match={match}
        hasView={view !== null}
        intro={{ opponent: opponent ?? undefined }}
        subtitle={opponent?.username && `${watched ? `${isolated(watched)} ` : ''}vs ${opponent.username}`}
      >
        <div className="grid gap-4 lg:grid-cols-[minmax(0,1fr)_20rem]">
          <div className="mx-auto flex w-full max-w-[min(35rem,max(20rem,100dvh-18rem))] min-w-0 flex-col gap-1 sm:gap-2 sideways:grid sideways:max-w-none sideways:grid-cols-[calc(100dvh-4.5rem)_minmax(0,1fr)] sideways:content-start sideways:gap-x-4 sideways:*:col-start-2">
            {view && <ChessTable match={match} view={view} side={side} sideToMove={sideToMove} theme={theme} />}
            {gameResult && (
              <ResultPanel
                game={chessMatch}
                outcome={matchOutcome({ isDraw: gameResult.winner === null, isSpectator, hasWon: gameResult.winner === userId })}
                reason={gameResult.reason}
                winner={readPlayerNames(match.gameState?.playerNames)[gameResult.winner ?? '']}
              />
            )}
            <DrawOfferDialog
              isOpen={isActive && canPlayActions && match.drawOfferReceived}
              onAccept={() => match.respondDraw(true)}
              onDecline={() => match.respondDraw(false)}
            />
            <MovesAndChatButton
              place={below}
              newestMove={view?.moveHistory.at(-1)?.notation}
              messageCount={match.chatMessages.length}
            />
            <ChessActionBar
              onResign={match.resign}
              onOfferDraw={match.offerDraw}
              drawOffered={match.drawOffered}
              isGameActive={isActive}
              canPlayActions={canPlayActions}
              onOpenThemes={() => setIsChoosingTheme(true)}
            />
          </div>
          <div ref={below} className="flex min-w-0 flex-col gap-3">
            {view && (
              <CountedClockPanel currentTurn={view.currentTurn} isGameActive={isActive} playerColor={side} />
            )}
            {view && <ChessMoveList moves={view.moveHistory} />}
            {user && (
              <ChessChatPanel messages={match.chatMessages} onSendMessage={match.sendChat} currentUserId={userId} />
            )}
          </div>
        </div>
        {isChoosingTheme && (
          <BoardThemePicker currentTheme={theme} onSelectTheme={chooseTheme} onClose={() => setIsChoosingTheme(false)} />
        )}
      </MatchScreen>
    </ChessClocks>
  )
}

/** Hidden on a narrow screen, whose clocks stand beside the names: there it only sounds the low-time warning. */
function CountedClockPanel(props: Omit<ChessClockPanelProps, 'whiteTime' | 'blackTime'>) {
  // The context is read here because ChessGame renders the provider and so stands outside it. It
  // also means that a tick redraws this panel and not the whole page.
  const { w, b } = useChessClocks()
  // Hidden by style alone, so that the panel stays mounted: the hook that sounds the warning lives
  // inside it.
  return (
    <div className="max-lg:hidden">
      <ChessClockPanel whiteTime={w} blackTime={b} {...props} />
    </div>
  )
}
