import { useI18n } from '@/core/translation/i18n-provider'
import type { BalootTable } from '@/games/baloot/baloot-table'
import { cardName } from '@/games/baloot/baloot-texts'
import { TapOverlay } from '@/games/baloot/tap-overlay'
import { CardFace } from '@/games/cards/card-face'
import { cardKey } from '@/games/cards/cards'
import { cn } from '@/kit/cn'

interface LastTrickOverlayProps {
  table: BalootTable
  nameOf: (playerId: string) => string
  onClose: () => void
}

export function LastTrickOverlay({ table: { lastTrick, lastTrickWinner }, nameOf, onClose }: LastTrickOverlayProps) {
  const { t } = useI18n()
  return (
    <TapOverlay title={t('baloot.lastTrick')} onClose={onClose}>
      <ol dir="ltr" className="flex justify-center gap-3 pt-1">
        {lastTrick.map(({ playerId, card }) => {
          const isWinner = playerId === lastTrickWinner
          return (
            <li key={cardKey(card)} className="flex w-16 min-w-0 flex-col items-center gap-1.5 text-xs">
              <CardFace card={card} label={cardName(card, t)} className={cn('w-14', isWinner && 'ring-3 ring-[#d9a520]')} />
              <span className={cn('flex max-w-full gap-1', isWinner && 'font-semibold text-warning')}>
                <bdi className="truncate">{nameOf(playerId)}</bdi>
                {isWinner && ' ✓'}
              </span>
            </li>
          )
        })}
      </ol>
    </TapOverlay>
  )
}
