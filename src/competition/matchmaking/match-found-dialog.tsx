import { Swords } from 'lucide-react'
import type { MatchedPlayer, MultiplayerMatch } from '@/competition/matchmaking/matchmaking-records'
import { useSettled } from '@/core/shared/use-settled'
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

function Pairing({ match: { players, gameName }, onStart }: { match: MultiplayerMatch; onStart: () => void }) {
  const { t } = useI18n()
  // The dialog opens by itself, perhaps under a finger.
  const isSettled = useSettled()
  return (
    <>
      <div className="grid grid-cols-[minmax(0,1fr)_auto_minmax(0,1fr)] items-center gap-3">
        <Player player={players[0]} />
        <span className="text-sm font-semibold text-muted-foreground">{t('lobby.versus')}</span>
        <Player player={players[1]} />
      </div>
      {gameName && (
        <Badge className="self-center">
          <bdi>{gameName}</bdi>
        </Badge>
      )}
      <Button className="w-full" disabled={!isSettled} onClick={onStart} data-testid="button-start-game">
        {t('multiplayer.startGame')}
      </Button>
    </>
  )
}

function Player({ player: { username, avatarUrl, level } }: { player: MatchedPlayer }) {
  const { t } = useI18n()
  return (
    <div className="flex min-w-0 flex-col items-center gap-1.5 text-center">
      <Avatar src={avatarUrl} name={username} letters={([...username][0] ?? 'U').toLocaleUpperCase()} size={56} />
      <bdi className="max-w-full truncate text-sm font-semibold">{username}</bdi>
      <span className="text-xs text-muted-foreground">{`${t('multiplayer.level')} ${level}`}</span>
    </div>
  )
}
