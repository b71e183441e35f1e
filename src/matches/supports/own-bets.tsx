import { type ChallengeSupport, formatChallengeAmount } from '@/challenges/challenge-records'
import { plainName } from '@/core/records/person-name'
import { useAuth } from '@/core/session/auth-provider'
import type { TranslationKey } from '@/core/translation/english'
import { FilledText } from '@/core/translation/filled-text'
import { useI18n } from '@/core/translation/i18n-provider'
import { cn } from '@/kit/cn'
import { Money } from '@/kit/money'
import { type BetOutcome, betOutcome, betsOf } from '@/matches/supports/support-rules'
import type { PlayScene } from '@/matches/table/play-scene'

const words = {
  won: 'profile.win',
  lost: 'profile.loss',
  returned: 'wallet.type.refund',
} as const satisfies Record<BetOutcome, TranslationKey>

interface OwnBetsProps {
  scene: PlayScene
  supports: readonly ChallengeSupport[]
}

/** What became of the viewer's own bets, once the match is over. */
export function OwnBets({ scene: { challenge, session, seats }, supports }: OwnBetsProps) {
  const { t } = useI18n()
  const { user } = useAuth()
  const bets = betsOf(supports, [plainName(user?.nickname), plainName(user?.username)])
  if (session === null || bets.length === 0) return null
  const money = (amount: number) => formatChallengeAmount(amount, challenge.currencyType)
  const seatIds = seats.map(({ id }) => id)
  return (
    <ul className="flex flex-col gap-2" data-testid="own-bets">
      {bets.map(({ playerId, playerName, amount, potentialWinnings }) => {
        const outcome = betOutcome(playerId, session, seatIds)
        const hasWon = outcome === 'won'
        return (
          <li
            key={playerId}
            className={cn(
              'flex flex-wrap items-baseline justify-between gap-x-4 gap-y-1 rounded-md px-4 py-3',
              hasWon ? 'bg-success/10' : 'bg-muted',
            )}
          >
            <span className="text-sm">{t(words[outcome])}</span>
            <Money tone={hasWon ? 'success' : undefined} className="text-lg font-semibold">
              {money(hasWon ? potentialWinnings : amount)}
            </Money>
            <span className="basis-full text-xs wrap-anywhere text-muted-foreground">
              <FilledText
                text={t('challenge.youSupported')}
                parts={{ player: <bdi>{playerName}</bdi>, amount: <Money>{money(amount)}</Money> }}
              />
            </span>
          </li>
        )
      })}
    </ul>
  )
}
