import { useI18n } from '@/core/translation/i18n-provider'
import type { BalootChoice, EndedRound } from '@/games/baloot/baloot-table'
import { projectName } from '@/games/baloot/baloot-texts'
import { TapOverlay } from '@/games/baloot/tap-overlay'
import { bySide, type Team } from '@/games/cards/seats'
import { SuitMark } from '@/games/cards/suit-mark'
import { Badge } from '@/kit/badge'

interface RoundSummaryProps {
  ended: EndedRound
  /** Null when it is no longer known. */
  choice: BalootChoice | null
  myTeam: Team
  nameOf: (playerId: string) => string
  onClose: () => void
}

export function RoundSummary({ ended, choice, myTeam, nameOf, onClose }: RoundSummaryProps) {
  const { t, localized } = useI18n()
  const { own, other } = bySide(ended.points, myTeam)
  return (
    <TapOverlay title={t('baloot.roundSummary')} onClose={onClose}>
      {ended.isKaboot && <p className="text-lg font-semibold text-warning">🔥 {t('baloot.kaboot')} 🔥</p>}
      <dl dir="ltr" className="tabular grid w-full grid-cols-2 text-center">
        <div className="flex flex-col text-(--own-team)">
          <dt className="text-sm">{t('baloot.us')}</dt>
          <dd className="text-xl font-semibold">{own}</dd>
        </div>
        <div className="flex flex-col border-l text-(--other-team)">
          <dt className="text-sm">{t('baloot.them')}</dt>
          <dd className="text-xl font-semibold">{other}</dd>
        </div>
      </dl>
      <p className="text-center text-sm">
        {ended.gameType === 'sun' ? (
          `☀️ ${t('baloot.sun')} (×2)`
        ) : (
          <>
            {choice?.trumpSuit && <SuitMark suit={choice.trumpSuit} className="align-[-0.125em]" />} {t('baloot.hokm')}
          </>
        )}
        {choice && (
          <>
            {' — '}
            <bdi>{nameOf(choice.playerId)}</bdi>
          </>
        )}
      </p>
      <p className="text-center text-xs text-muted-foreground">
        {localized('Includes +10 last trick bonus', 'يشمل +10 مكافأة آخر لفة')}
      </p>
      {ended.projects.length > 0 && (
        <div className="flex flex-wrap justify-center gap-1.5">
          {ended.projects.map(({ playerId, project }, index) => (
            <Badge key={index} variant="secondary">
              <bdi>{nameOf(playerId).slice(0, 6)}</bdi>: {projectName(project, t)}
            </Badge>
          ))}
        </div>
      )}
    </TapOverlay>
  )
}
