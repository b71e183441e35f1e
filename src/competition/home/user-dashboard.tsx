import { useQuery } from '@tanstack/react-query'
import { Gamepad2 } from 'lucide-react'
import { AccountSummary, BalanceCard } from '@/competition/home/account-money'
import { GameFigures } from '@/competition/home/game-figures'
import { NextSteps } from '@/competition/home/next-steps'
import { QuickLinks } from '@/competition/home/quick-links'
import { isRecord, numberOf, readNumber } from '@/core/records/read-values'
import type { User } from '@/core/session/user'
import { useI18n } from '@/core/translation/i18n-provider'
import { Page } from '@/kit/page'

export function UserDashboard({ user }: { user: User | null }) {
  const { t } = useI18n()
  return (
    <Page className="max-sm:gap-4">
      <header className="flex flex-col gap-1">
        <h1 className="text-lg font-semibold wrap-anywhere sm:text-xl">
          {t('dashboard.welcome')}, <bdi>{user?.nickname || user?.username}</bdi>
        </h1>
        <PlatformLine />
      </header>
      <div className="grid gap-4 sm:gap-6 lg:grid-cols-5">
        <BalanceCard user={user} className="lg:col-span-2" />
        <QuickLinks className="lg:col-span-3" />
      </div>
      <NextSteps />
      <div className="grid gap-4 sm:gap-6 lg:grid-cols-2">
        <AccountSummary user={user} />
        <GameFigures user={user} />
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
  const stats = isRecord(answer) ? answer : {}
  return { online: readNumber(stats.onlinePlayers), games: numberOf(stats.activeGames) }
}
