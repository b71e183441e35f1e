/*
 * Picks the board for the challenge's game, loads it lazily and shows it without letting the
 * viewer play. Two notices can join it: a line that waits for the first game state, and a veil
 * that depends on the connection. Reconnecting is left to the parent's callback.
 */
import { WifiOff } from 'lucide-react'
import { lazyPage, UntilLoaded } from '@/core/loading/lazy-page'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Spinner } from '@/kit/spinner'
import { BoardLoading } from '@/matches/table/boards/board-loading'
import type { BoardProps } from '@/matches/table/boards/board-props'
import { hasBoard, lazyBoards } from '@/matches/table/boards/lazy-boards'
import type { PlayScene } from '@/matches/table/play-scene'
import type { WatchConnection } from '@/matches/watch/open-watch-room'

/**
 * The domino entry has to come after the spread, since the later key wins and replaces the board
 * used by players.
 */
const boards = { ...lazyBoards, domino: lazyPage<BoardProps>(() => import('@/matches/watch/domino-on-watch')) }
/**
 * Boards ask for a play function; this one answers false to every move, so nothing is sent from
 * here.
 */
const nothing = () => false

interface WatchBoardProps {
  scene: PlayScene
  connection: WatchConnection
  onReconnect: () => void
}

/** The match's board, to look at. */
export function WatchBoard({ scene, connection, onReconnect }: WatchBoardProps) {
  const { localized } = useI18n()
  const { gameType } = scene.challenge
  // Also narrows the type, which the lookup in boards below needs. A game without a board renders
  // nothing, not even the veil.
  if (!hasBoard(gameType)) return null
  const Board = boards[gameType]
  // For games other than chess and domino the scene has no position to show until the room's view
  // arrives, so only they get the waiting line.
  const needsView = gameType !== 'chess' && gameType !== 'domino'
  // Once there is an outcome, a dropped connection no longer matters and the final board stays
  // visible. During a match "lost" and "ended" raise the veil, while the first "connecting"
  // doesn't.
  const isStale = scene.outcome === null && (connection === 'lost' || connection === 'ended')
  return (
    <div className="relative flex min-w-0 flex-col gap-2" data-testid="watch-board">
      <UntilLoaded fallback={<BoardLoading gameType={gameType} />}>
        <Board scene={scene} play={nothing} />
      </UntilLoaded>
      {needsView && scene.room.view === null && (
        <p role="status" className="flex items-center justify-center gap-2 rounded-lg border bg-card px-4 py-3 text-sm text-muted-foreground">
          <Spinner className="size-4" />
          {localized('Synchronizing live game state...', 'جاري مزامنة حالة المباراة...')}
        </p>
      )}
      {isStale && <StaleVeil hasEnded={connection === 'ended'} onReconnect={onReconnect} />}
    </div>
  )
}

/** Covers the board while the connection is lost: the position may be an old one. */
function StaleVeil({ hasEnded, onReconnect }: { hasEnded: boolean; onReconnect: () => void }) {
  // While the connection is lost a spinner is enough and no press is asked for. Once it has ended,
  // the viewer gets the button to reconnect.
  const { t, localized } = useI18n()
  return (
    <div
      role="status"
      className="absolute inset-0 z-20 flex min-h-28 flex-col items-center justify-center gap-3 rounded-lg bg-black/70 p-4 text-center text-sm font-medium text-white"
      data-testid="watch-stale"
    >
      {hasEnded ? <WifiOff className="size-8" aria-hidden /> : <Spinner className="size-8" />}
      {t(hasEnded ? 'chess.connectionError' : 'challenge.reconnecting')}
      {hasEnded && (
        <Button onClick={onReconnect} data-testid="button-reconnect">
          {localized(t('common.reconnect'), 'إعادة الاتصال')}
        </Button>
      )}
    </div>
  )
}
