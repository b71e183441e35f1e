import { Sun } from 'lucide-react'
import type { ReactNode } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { type BalootMove, canPass, choosesNow, TRUMP_CHOICES } from '@/games/baloot/baloot-rules'
import type { BalootTable } from '@/games/baloot/baloot-table'
import { bySide } from '@/games/cards/seats'
import { SuitMark } from '@/games/cards/suit-mark'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'

interface ChoosingPanelProps {
  table: BalootTable
  nameOf: (playerId: string) => string
  onChoose: (move: BalootMove) => void
}

export function ChoosingPanel({ table, nameOf, onChoose }: ChoosingPanelProps) {
  const { t, dir } = useI18n()
  const { passCount, chooser, endedRound, myTeam } = table
  // Where the viewer chooses, the summary of the round before would lie over the choice.
  const ended = choosesNow(table) && endedRound && bySide(endedRound.points, myTeam)
  return (
    // Where the table leaves too little room, the panel grows over the row below.
    <div className="pointer-events-none absolute inset-x-0 top-10 -bottom-11 z-20 flex items-start justify-center px-1">
      <section
        role="dialog"
        dir={dir}
        aria-label={t('baloot.chooseGameType')}
        className={cn(
          'pointer-events-auto my-auto flex max-h-full w-full animate-enter flex-col gap-2 overflow-y-auto rounded-lg border bg-popover p-3 shadow-xl shadow-black/40 sideways:p-2',
          choosesNow(table) ? 'max-w-sm' : 'max-w-48',
        )}
      >
        <header className="flex flex-wrap items-center justify-center gap-x-2 gap-y-1">
          <h2 className="text-base font-semibold">{t('baloot.chooseGameType')}</h2>
          {!canPass(table) && <Badge variant="warning">{t('baloot.round2MustChoose')}</Badge>}
          {canPass(table) && passCount > 0 && (
            <Badge variant="secondary" className="tabular">
              <bdi dir="ltr">{passCount}/4</bdi> {t('baloot.passed')}
            </Badge>
          )}
          {ended && (
            <p className="tabular flex gap-x-2 text-sm">
              <span className="sideways:sr-only">{t('baloot.roundSummary')}</span>
              <span className="text-(--own-team)">
                {t('baloot.us')}: <bdi>{ended.own}</bdi>
              </span>
              <span className="text-(--other-team)">
                {t('baloot.them')}: <bdi>{ended.other}</bdi>
              </span>
            </p>
          )}
        </header>
        {choosesNow(table) ? (
          <Choices table={table} nameOf={nameOf} onChoose={onChoose} />
        ) : (
          <p className="pb-1 text-center text-sm text-muted-foreground">
            {chooser ? (
              <>
                {t('baloot.waitingForPlayerName')} <bdi className="font-semibold text-foreground">{nameOf(chooser)}</bdi>{' '}
                {t('baloot.toChoose')}
              </>
            ) : (
              t('baloot.waitingForChoose')
            )}
          </p>
        )}
      </section>
    </div>
  )
}

function Choices({ table, nameOf, onChoose }: ChoosingPanelProps) {
  const { t } = useI18n()
  return (
    <>
      {table.partner && (
        <p className="text-center text-xs text-muted-foreground short:sr-only sideways:sr-only">
          {t('baloot.partner')}: <bdi>{nameOf(table.partner)}</bdi>
        </p>
      )}
      <Button
        className="bg-amber-400 text-amber-950"
        aria-label={`${t('baloot.sunNoTrump')} - S`}
        onClick={() => onChoose({ type: 'choose', gameType: 'sun' })}
        data-testid="button-choose-sun"
      >
        <Sun aria-hidden />
        {t('baloot.sunNoTrump')}
        <KeyHint>S</KeyHint>
      </Button>
      <p className="text-center text-xs text-muted-foreground">{t('baloot.orChooseTrump')}</p>
      <div dir="ltr" className="grid grid-cols-4 gap-2">
        {TRUMP_CHOICES.map((trumpSuit, index) => (
          <Button
            key={trumpSuit}
            variant="secondary"
            className="h-14 flex-col gap-1 px-1 text-xs sideways:h-11 sideways:gap-0 sideways:py-0"
            aria-label={`${t('baloot.hokm')} ${t(`baloot.${trumpSuit}`)} - ${index + 1}`}
            onClick={() => onChoose({ type: 'choose', gameType: 'hokm', trumpSuit })}
            data-testid={`button-choose-hokm-${trumpSuit}`}
          >
            <SuitMark suit={trumpSuit} className="size-5" />
            <span className="max-w-full truncate">{t(`baloot.${trumpSuit}`)}</span>
            <KeyHint className="absolute top-1 right-1.5">{index + 1}</KeyHint>
          </Button>
        ))}
      </div>
      {canPass(table) && (
        <Button
          variant="outline"
          aria-label={`${t('baloot.pass')} - P`}
          onClick={() => onChoose({ type: 'pass' })}
          data-testid="button-baloot-pass"
        >
          {t('baloot.pass')}
          <KeyHint>P</KeyHint>
        </Button>
      )}
    </>
  )
}

/** Of no use without a keyboard. */
function KeyHint({ className = '', children }: { className?: string; children: ReactNode }) {
  return <kbd className={`hidden text-xs opacity-80 pointer-fine:inline ${className}`}>{children}</kbd>
}
