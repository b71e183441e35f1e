import { Handshake, Palette, Volume2, VolumeX } from 'lucide-react'
import { type ReactElement, useState } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { isChessSoundEnabled, toggleChessSound } from '@/games/chess/chess-sounds'
import { ResignButton } from '@/games/chess/resign-button'
import { Button } from '@/kit/button'
import { Tooltip } from '@/kit/tooltip'

interface ChessActionBarProps {
  onResign: () => void
  onOfferDraw: () => void
  drawOffered: boolean
  isGameActive: boolean
  canPlayActions?: boolean
  onOpenThemes?: () => void
}

export function ChessActionBar(props: ChessActionBarProps) {
  const { onResign, onOfferDraw, drawOffered, isGameActive, canPlayActions = true, onOpenThemes } = props
  const { t } = useI18n()
  const [isSoundOn, setIsSoundOn] = useState(isChessSoundEnabled)
  return (
    <div className="flex flex-wrap items-center gap-2">
      {isGameActive && canPlayActions && (
        // Some languages need two lines for what English says in one word.
        <div className="flex min-w-0 flex-1 basis-48 gap-2 *:min-w-0 *:shrink *:leading-tight *:whitespace-normal *:wrap-anywhere max-sm:*:flex-1 max-sm:*:px-2">
          <ResignButton onResign={onResign} />
          <Button variant="secondary" data-testid="button-offer-draw" aria-disabled={drawOffered} onClick={drawOffered ? undefined : onOfferDraw}>
            <Handshake aria-hidden className="max-sm:hidden" />
            {drawOffered ? t('chess.drawOffered') : t('chess.offerDraw')}
          </Button>
        </div>
      )}
      <div className="ms-auto flex">
        <IconButton
          label={isSoundOn ? t('chess.mute') : t('chess.unmute')}
          icon={isSoundOn ? <Volume2 aria-hidden /> : <VolumeX aria-hidden />}
          onClick={() => setIsSoundOn(toggleChessSound())}
        />
        {onOpenThemes && (
          <IconButton label={t('chess.boardThemes')} icon={<Palette aria-hidden />} onClick={onOpenThemes} />
        )}
      </div>
    </div>
  )
}

function IconButton({ label, icon, onClick }: { label: string; icon: ReactElement; onClick: () => void }) {
  return (
    <Tooltip label={label}>
      <Button variant="ghost" size="icon" aria-label={label} onClick={onClick}>
        {icon}
      </Button>
    </Tooltip>
  )
}
