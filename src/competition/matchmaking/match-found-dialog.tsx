import { useQuery } from '@tanstack/react-query'
import { Swords } from 'lucide-react'
import { useGameLook } from '@/games/match/use-game-look'
import {
  type MatchedPlayer,
  matchmakingStatusQuery,
  type MultiplayerMatch,
} from '@/competition/matchmaking/matchmaking-records'
import { freeGameKey } from '@/core/notifications/game-start'
import { useI18n } from '@/core/translation/i18n-provider'
import { Avatar } from '@/kit/avatar'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Dialog, DialogContent, DialogDescription, DialogHeader, DialogTitle } from '@/kit/dialog'

interface MatchFoundDialogProps {
  match: MultiplayerMatch | null
  onClose: () => void
  onStart: (match: MultiplayerMatch) => void
}

export function MatchFoundDialog({ match, onClose, onStart }: MatchFoundDialogProps) {
  const { t } = useI18n()
  return (
    <Dialog open={match !== null} onOpenChange={(open) => open || onClose()}>
      <DialogContent>
        <DialogHeader>
          <DialogTitle className="flex items-center gap-2">
            <Swords className="size-5 text-primary-text" aria-hidden /> {t('multiplayer.matchFound')}
          </DialogTitle>
          <DialogDescription>{t('multiplayer.matchFoundDesc')}</DialogDescription>
        </DialogHeader>
        {match && <Pairing match={match} onStart={() => onStart(match)} />}
      </DialogContent>
    </Dialog>
  )
}

const READ_EVERY = 3000

function Pairing({ match, onStart }: { match: MultiplayerMatch; onStart: () => void }) {
  const { t } = useI18n()
  const { players, gameName } = match
  const gameLook = useGameLook()
  const game = freeGameKey(gameName ?? '')
  // An opponent at the board waits for a minute at most: then the clocks start without this player.
  const { data: status } = useQuery({ ...matchmakingStatusQuery, refetchInterval: READ_EVERY })
  const { clocksStand } = status?.activeMatches.find(({ id }) => id === match.id) ?? match
  return (
    <>
      <div className="grid grid-cols-[minmax(0,1fr)_auto_minmax(0,1fr)] items-center gap-3">
        <Player player={players[0]} />
        <span className="text-sm font-semibold text-muted-foreground">{t('lobby.versus')}</span>
        <Player player={players[1]} />
      </div>
      {gameName && (
        <Badge className="self-center">
          <bdi>{game ? gameLook(game).name : gameName}</bdi>
        </Badge>
      )}
      <p role="status" className="min-h-5 text-center text-sm font-medium text-warning">
        {!clocksStand && t('multiplayer.clockRunning')}
      </p>
      <Button className="w-full" onClick={onStart} data-testid="button-start-game">
        {t('multiplayer.startGame')}
      </Button>
    </>
  )
}

function Player({ player: { name, avatarUrl, level } }: { player: MatchedPlayer }) {
  const { t } = useI18n()
  return (
    <div className="flex min-w-0 flex-col items-center gap-1.5 text-center">
      <Avatar src={avatarUrl} name={name} letters={([...name][0] ?? 'U').toLocaleUpperCase()} size={56} />
      <bdi className="max-w-full truncate text-sm font-semibold">{name}</bdi>
      <span className="text-xs text-muted-foreground">{`${t('multiplayer.level')} ${level}`}</span>
    </div>
  )
}
