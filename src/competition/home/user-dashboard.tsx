import { useQuery } from '@tanstack/react-query'
import { Gamepad2 } from 'lucide-react'
import { AccountSummary, BalanceCard } from '@/competition/home/account-money'
import { GameFigures } from '@/competition/home/game-figures'
import { NextSteps } from '@/competition/home/next-steps'
import { QuickLinks } from '@/competition/home/quick-links'
import { personName } from '@/core/records/person-name'
import { numberOf, readNumber, recordOf } from '@/core/records/read-values'
import type { User } from '@/core/session/user'
import { useI18n } from '@/core/translation/i18n-provider'
import { Page } from '@/kit/page'

export function UserDashboard({ user }: { user: User | null }) {
  const { t, localized } = useI18n()
  return (
    <Page className="max-sm:gap-4">
      <header className="flex flex-col gap-1">
        <h1 className="text-lg font-semibold wrap-anywhere sm:text-xl">
          {t('dashboard.welcome')}
          {localized(',', '،')} <bdi>{personName(user)}</bdi>
        </h1>
        <PlatformLine />
      </header>
      {/* Two columns where there is room, each card as high as its content; on phones one, with the figures last. */}
      <div className="flex flex-col gap-4 sm:gap-6 lg:grid lg:grid-cols-[minmax(21rem,2fr)_minmax(0,3fr)] lg:items-start">
        <div className="contents lg:flex lg:min-w-0 lg:flex-col lg:gap-6">
          <BalanceCard user={user} />
          <AccountSummary user={user} className="order-last" />
          <GameFigures user={user} className="order-last" />
        </div>
        <div className="contents lg:flex lg:min-w-0 lg:flex-col lg:gap-6">
          <QuickLinks />
          <NextSteps />
        </div>
      </div>
    </Page>
  )
}

/** Who else is here; its line is kept free until that is known. */
function PlatformLine() {
  const { t } = useI18n()
  const { data } = useQuery({ queryKey: ['/api/platform/stats'], refetchInterval: 30_000, select: readPlatform })
  return (
    <p className="flex min-h-5 flex-wrap items-center gap-x-4 text-sm text-muted-foreground" data-testid="text-platform-line">
      {data?.online !== undefined && (
        <span className="flex items-center gap-2">
          <span className="size-2 animate-pulse rounded-full bg-success" aria-hidden />
          <span>
            <bdi>{data.online}</bdi> {t('dashboard.onlinePlayers')}
          </span>
        </span>
      )}
      {data !== undefined && data.games > 0 && (
        <span className="flex items-center gap-1.5">
          <Gamepad2 className="size-4" aria-hidden />
          <span>
            <bdi>{data.games}</bdi> {t('dashboard.activeGames')}
          </span>
        </span>
      )}
    </p>
  )
}

function readPlatform(answer: unknown) {
  const stats = recordOf(answer)
  return { online: readNumber(stats.onlinePlayers), games: numberOf(stats.activeGames) }
}
