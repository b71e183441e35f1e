import { useI18n } from '@/core/translation/i18n-provider'
import type { BalootTable } from '@/games/baloot/baloot-table'
import { cardName } from '@/games/baloot/baloot-texts'
import { TapOverlay } from '@/games/baloot/tap-overlay'
import { TrickCards } from '@/games/cards/trick-cards'

interface LastTrickOverlayProps {
  table: BalootTable
  nameOf: (playerId: string) => string
  onClose: () => void
}

export function LastTrickOverlay({ table: { lastTrick, lastTrickWinner }, nameOf, onClose }: LastTrickOverlayProps) {
  const { t } = useI18n()
  return (
    <TapOverlay title={t('baloot.lastTrick')} onClose={onClose}>
      <TrickCards trick={lastTrick} winnerId={lastTrickWinner} nameOf={nameOf} cardName={(card) => cardName(card, t)} />
    </TapOverlay>
  )
}
