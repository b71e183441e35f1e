/*
 * Joins one session's socket to the Tarneeb screen. The view that comes in is read into a table,
 * and from that table come the seat names, the teams, the winner and the turn sounds. Moves go the
 * other way: the board's callbacks build a `TarneebMove`, and `send` passes it to the match. Board
 * and chat share one map of names by player id, so a player is called the same in both.
 */
import { useParams } from 'wouter'
import { personName } from '@/core/records/person-name'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { teamNames, teamOfPlayer } from '@/games/cards/seats'
import { facingTeams } from '@/games/match/cinematic-player'
import { GameChat } from '@/games/match/game-chat'
import { tarneebMatch } from '@/games/match/match-games'
import { matchOutcome } from '@/games/match/match-outcome'
import type { GameView } from '@/games/match/match-records'
import { MatchScreen } from '@/games/match/match-screen'
import { readPlayerNames } from '@/games/match/player-names'
import { ResultPanel } from '@/games/match/result-panel'
import { useGameWebSocket } from '@/games/match/use-game-web-socket'
import { useRefusalToast } from '@/games/match/use-match-toasts'
import { TarneebBoard } from '@/games/tarneeb/tarneeb-board'
import { toGameChat } from '@/games/tarneeb/tarneeb-chat'
import { TARNEEB_QUICK_MESSAGES } from '@/games/tarneeb/tarneeb-quick-messages'
import type { TarneebMove } from '@/games/tarneeb/tarneeb-rules'
import { readTarneebTable } from '@/games/tarneeb/tarneeb-table'
import { useTurnSounds } from '@/games/tarneeb/use-turn-sounds'

/** In the last view `currentTurn` is null, and still there. */
function isTarneebView(view: GameView | null): view is GameView {
  // Only `undefined` counts as missing, so an empty hand or a null turn passes.
  return view !== null && ['hand', 'gamePhase', 'currentTurn'].every((field) => view[field] !== undefined)
}

export default function TarneebGame() {
  const { sessionId = null } = useParams()
  const { user } = useAuth()
  const { language, localized } = useI18n()
  const match = useGameWebSocket(sessionId)
  const { gameState: view, gameResult, isSpectator, canPlayActions } = match
  // Without a user the id is an empty string; ids are compared as strings from here on.
  const userId = String(user?.id ?? '')
  const hasView = isTarneebView(view)
  // Read even before a view has come, from an empty object, because the hooks below must run on
  // each render and need a table.
  const table = readTarneebTable(view ?? {}, userId, 0)
  useTurnSounds(hasView && gameResult === null, table.isMyTurn)
  useRefusalToast(match)

  const names = readPlayerNames(view?.playerNames)
  const botName = (id: string) => (id.endsWith('-1') ? localized('Bot 1', 'بوت ١') : localized('Bot 2', 'بوت ٢'))
  // The viewer's own name comes first, then bots, then the names sent with the view. An unnamed id
  // 'abc1234' becomes 'P1234'.
  const seatName = (id: string) => {
    if (id === userId) return personName(user)
    return table.botPlayers.includes(id) ? botName(id) : (names[id] ?? `P${id.slice(-4)}`)
  }
  const seatNames = Object.fromEntries(table.playerOrder.map((id) => [id, seatName(id)]))
  // The table's own winner goes before the team of the winning player. If neither gives a team,
  // the outcome below is told as to a spectator, since nobody can be said to have won or lost.
  const winningTeam = table.winningTeam ?? teamOfPlayer(table, gameResult?.winner ?? '')
  const send = (move: TarneebMove) => {
    // Moves are dropped here while the viewer may not act, so the board's callbacks need no check
    // of their own.
    if (canPlayActions) match.makeMove(move)
  }
  return (
    <MatchScreen
      game={tarneebMatch}
      sessionId={sessionId}
      match={match}
      hasView={hasView}
      intro={table.playerOrder.length > 0 ? { teams: facingTeams(table.playerOrder, seatName) } : null}
    >
      {gameResult && (
        <ResultPanel
          game={tarneebMatch}
          outcome={matchOutcome({
            isDraw: false,
            isSpectator: isSpectator || winningTeam === undefined,
            hasWon: winningTeam === table.myTeam,
          })}
          reason={gameResult.reason}
          winner={teamNames(table.playerOrder, winningTeam, seatName)}
        />
      )}
      <TarneebBoard
        gameState={view}
        playerId={isSpectator ? '__spectator__' : userId}
        playerPosition={Math.max(0, table.playerOrder.indexOf(userId))}
        playerNames={seatNames}
        onPlayCard={(card) => send({ type: 'playCard', card })}
        onBid={(bid) => send({ type: 'bid', bid })}
        onPass={() => send({ type: 'bid', bid: null })}
        onSetTrump={(suit) => send({ type: 'setTrump', suit })}
        onResign={canPlayActions ? match.resign : undefined}
      />
      <GameChat
        messages={toGameChat(match.chatMessages, seatNames)}
        onSendMessage={(text) => match.sendChat(text)}
        quickMessages={TARNEEB_QUICK_MESSAGES}
        language={language === 'ar' ? 'ar' : 'en'}
        currentUserId={userId}
      />
    </MatchScreen>
  )
}
