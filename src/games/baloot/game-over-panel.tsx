import { useI18n } from '@/core/translation/i18n-provider'
import type { BalootTable } from '@/games/baloot/baloot-table'
import { cardName } from '@/games/baloot/baloot-texts'
import { bySide } from '@/games/cards/seats'
import { TrickCards } from '@/games/cards/trick-cards'

export function GameOverPanel({ table, nameOf }: { table: BalootTable; nameOf: (playerId: string) => string }) {
  const { t, dir } = useI18n()
  const { myTeam, winningTeam, isSeated, round, lastTrick, lastTrickWinner } = table
  const totals = bySide(table.totalPoints, myTeam)
  const points = bySide(table.roundPoints, myTeam)
  const outcome = winningTeam === myTeam ? `🎉 ${t('baloot.youWon')}` : `😔 ${t('baloot.youLost')}`
  return (
    <section
      dir={dir}
      className="absolute top-1/2 left-1/2 z-20 flex w-max max-w-full -translate-1/2 animate-enter max-sm:top-0 max-sm:translate-y-0 flex-col items-center gap-1 rounded-lg border bg-popover px-6 py-4 text-center shadow-xl shadow-black/40"
    >
      <h2 className="text-lg font-semibold">{isSeated ? outcome : t('baloot.gameOver')}</h2>
      {lastTrick.length > 0 && (
        <TrickCards trick={lastTrick} winnerId={lastTrickWinner} nameOf={nameOf} cardName={(card) => cardName(card, t)} isSmall />
      )}
      <p dir="ltr" className="tabular text-xl font-semibold">
        <span className="text-(--own-team)">{totals.own}</span> - <span className="text-(--other-team)">{totals.other}</span>
      </p>
      <p className="tabular text-sm text-muted-foreground">
        {t('baloot.roundPoints')}: <bdi dir="ltr">{`${points.own} - ${points.other}`}</bdi>
      </p>
      {round !== undefined && (
        <p className="tabular text-sm text-muted-foreground">
          {round} {t('baloot.rounds')}
        </p>
      )}
    </section>
  )
}
