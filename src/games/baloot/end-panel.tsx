import { useI18n } from '@/core/translation/i18n-provider'
import type { BalootTable } from '@/games/baloot/baloot-table'
import { bySide } from '@/games/cards/seats'

export function EndPanel({ table }: { table: BalootTable }) {
  const { t, dir } = useI18n()
  const { myTeam, winningTeam, isSeated, round } = table
  const totals = bySide(table.totalPoints, myTeam)
  const points = bySide(table.roundPoints, myTeam)
  const outcome = winningTeam === myTeam ? `🎉 ${t('baloot.youWon')}` : `😔 ${t('baloot.youLost')}`
  return (
    <section
      dir={dir}
      className="absolute top-1/2 left-1/2 z-20 flex w-max max-w-full -translate-1/2 animate-enter flex-col items-center gap-1 rounded-lg border bg-popover px-6 py-4 text-center shadow-xl shadow-black/40"
    >
      <h2 className="text-lg font-semibold">{isSeated ? outcome : t('baloot.gameOver')}</h2>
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
