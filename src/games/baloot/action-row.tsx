import { useI18n } from '@/core/translation/i18n-provider'
import type { BalootTable } from '@/games/baloot/baloot-table'
import type { CardChoice } from '@/games/baloot/use-card-choice'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'

/** Always as high as its button: the hand below must not move between the two presses of a double press. */
export function ActionRow({ table, cards: { selected, play } }: { table: BalootTable; cards: CardChoice }) {
  const { t, dir } = useI18n()
  return (
    <div dir={dir} className="relative grid h-11 grid-cols-[1fr_auto_1fr] items-center px-2">
      <span>{table.dealerId === table.playerId && <Badge variant="secondary">D — {t('baloot.dealer')}</Badge>}</span>
      {selected ? (
        <Button onClick={() => play(selected)} aria-label={`${t('baloot.playCard')} - Enter`} data-testid="button-baloot-play">
          {t('baloot.play')} <span aria-hidden>↵</span>
        </Button>
      ) : (
        table.isMyTurn && (
          <Badge className="h-8 animate-pulse bg-success px-4 text-sm text-success-foreground">
            {t('baloot.yourTurn')}!
          </Badge>
        )
      )}
    </div>
  )
}
