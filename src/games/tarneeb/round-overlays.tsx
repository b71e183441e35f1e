import { useI18n } from '@/core/translation/i18n-provider'
import { bySide, otherTeam, type Team, teamKey } from '@/games/cards/seats'
import { LastTrick } from '@/games/tarneeb/card-overlays'
import type { EndedRound } from '@/games/tarneeb/table-memory'
import { TapOverlay } from '@/games/tarneeb/tap-overlay'
import type { TarneebTable } from '@/games/tarneeb/tarneeb-table'
import { Badge } from '@/kit/badge'
import { cn } from '@/kit/cn'

function Points({ value, isSigned = false }: { value: number; isSigned?: boolean }) {
  return (
    <span dir="ltr" className={cn('tabular font-semibold', value >= 0 ? 'text-success' : 'text-destructive-text')}>
      {isSigned && value > 0 && '+'}
      {value}
    </span>
  )
}

interface RoundSummaryProps {
  ended: EndedRound
  myTeam: Team
  onClose: () => void
}

export function RoundSummary({ ended, myTeam, onClose }: RoundSummaryProps) {
  const { t, localized } = useI18n()
  const { round, bid, team, isMade, isKaboot } = ended
  const points = bySide(ended.points, myTeam)
  const totals = bySide(ended.totals, myTeam)
  return (
    <TapOverlay
      title={localized(`Round ${round} Complete`, `انتهت الجولة ${round}`)}
      badge={isKaboot && <Badge variant="warning">{localized('KABOOT!', 'كبوت!')}</Badge>}
      onClose={onClose}
    >
      <dl className="grid grid-cols-[1fr_auto] gap-2 text-base">
        <dt>{t('tarneeb.yourTeam')}</dt>
        <dd>
          <Points value={points.own} isSigned />
        </dd>
        <dt>{localized('Opponents', 'الخصوم')}</dt>
        <dd>
          <Points value={points.other} isSigned />
        </dd>
      </dl>
      <p className="text-center text-sm text-muted-foreground">
        {localized('Bidder:', 'صاحب الطلب:')} {team === myTeam ? localized('You', 'أنتم') : localized('Opp', 'الخصم')} •{' '}
        {localized('Bid:', 'الطلب:')} {bid} •{' '}
        <span className={isMade ? 'text-success' : 'text-destructive-text'}>
          {isMade ? localized('Made ✓', 'نجح ✓') : localized('Failed ✗', 'فشل ✗')}
        </span>
      </p>
      <p className="tabular text-center text-base">
        {localized('Total', 'المجموع')}{' '}
        <b>
          {totals.own} — {totals.other}
        </b>
      </p>
    </TapOverlay>
  )
}

interface RoundTableProps {
  history: readonly EndedRound[]
  myTeam: Team
  roundLabel: string
}

function RoundTable({ history, myTeam, roundLabel }: RoundTableProps) {
  const { localized } = useI18n()
  return (
    <table className="tabular w-full text-center text-sm [&_td]:py-1">
      <thead className="text-xs text-muted-foreground">
        <tr>
          <th>{roundLabel}</th>
          <th className="text-(--own-team)">{localized('You', 'أنتم')}</th>
          <th className="text-(--other-team)">{localized('Opp', 'الخصم')}</th>
          <th>{localized('Bid', 'الطلب')}</th>
        </tr>
      </thead>
      <tbody>
        {history.map(({ round, points, bid, isMade }) => (
          <tr key={round}>
            <td>#{round}</td>
            <td>
              <Points value={bySide(points, myTeam).own} />
            </td>
            <td>
              <Points value={bySide(points, myTeam).other} />
            </td>
            <td>
              <Badge variant={isMade ? 'success' : 'destructive'}>
                {bid} {isMade ? '✓' : '✗'}
              </Badge>
            </td>
          </tr>
        ))}
      </tbody>
    </table>
  )
}

interface RoundHistoryProps extends Omit<RoundTableProps, 'roundLabel'> {
  onClose: () => void
}

export function RoundHistory({ onClose, ...rounds }: RoundHistoryProps) {
  const { t, localized } = useI18n()
  return (
    <TapOverlay title={localized('Round History', 'سجل الجولات')} onClose={onClose}>
      <RoundTable {...rounds} roundLabel={t('tarneeb.round')} />
    </TapOverlay>
  )
}

interface GameOverPanelProps {
  table: TarneebTable
  history: readonly EndedRound[]
  nameOf: (playerId: string) => string
}

export function GameOverPanel({ table, history, nameOf }: GameOverPanelProps) {
  const { t, localized, dir } = useI18n()
  const { winningTeam, myTeam, totalScores, targetScore, isSeated } = table
  const title =
    winningTeam === undefined || !isSeated
      ? localized('Match finished', 'انتهت المباراة')
      : winningTeam === myTeam
        ? localized('🎉 Your Team Wins!', '🎉 فاز فريقك!')
        : localized('Defeat 😔', 'خسارة 😔')
  const total = (team: Team) => (
    <b className={cn('text-xl font-semibold', team === winningTeam && 'text-warning')}>{totalScores[teamKey(team)]}</b>
  )
  return (
    <div className="absolute inset-0 z-40 flex items-center justify-center bg-black/60 p-3 max-sm:items-start">
      <section
        dir={dir}
        className="flex max-h-full w-full max-w-sm animate-enter flex-col gap-3 overflow-y-auto rounded-lg border bg-popover p-4 text-center"
      >
        <h2 className="text-lg font-semibold">{title}</h2>
        {table.lastTrick.length > 0 && <LastTrick table={table} nameOf={nameOf} isSmall />}
        <div className="tabular grid grid-cols-[1fr_auto_1fr] items-end gap-2">
          <p className="flex flex-col text-sm text-muted-foreground">
            {t('tarneeb.yourTeam')}
            {total(myTeam)}
          </p>
          <span className="pb-1 text-lg text-muted-foreground">–</span>
          <p className="flex flex-col text-sm text-muted-foreground">
            {localized('Opponents', 'الخصوم')}
            {total(otherTeam(myTeam))}
          </p>
        </div>
        <p className="text-sm text-muted-foreground">
          {localized(`Target: ${targetScore} points`, `الهدف: ${targetScore} نقطة`)}
        </p>
        {history.length > 0 && (
          <>
            <h3 className="text-sm font-semibold">{localized('Round Summary', 'ملخص الجولات')}</h3>
            <div className="max-h-40 shrink-0 overflow-y-auto">
              <RoundTable history={history} myTeam={myTeam} roundLabel="#" />
            </div>
          </>
        )}
      </section>
    </div>
  )
}
