import { useQuery } from '@tanstack/react-query'
import { Undo2 } from 'lucide-react'
import { useEffect, useState } from 'react'
import { Link, useLocation } from 'wouter'
import { myChallengesQuery } from '@/challenges/challenge-reads'
import { freeMatchesQuery } from '@/competition/matchmaking/matchmaking-records'
import { type LeftMatch, leftMatch, type MatchStanding, ownMatches, runningElsewhere } from '@/competition/way-back/left-match'
import { dropPopupsTo } from '@/core/notifications/popup-notification'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { GAME_TYPE_CATALOG, GAME_TYPE_ICONS } from '@/games/match/game-type-catalog'
import { cn } from '@/kit/cn'
import { Money } from '@/kit/money'

const READ_EVERY = 15_000
const RESULT_STAYS = 60_000
const MOST_OTHERS = 2

const isTable = (path: string) => /^\/(game|challenge)\//.test(path)

/** A match that the user has left for another page, until a while after its end, and the others that run. */
function useLeftMatches(): { match: LeftMatch | null; others: LeftMatch[] } {
  const { user } = useAuth()
  const [path] = useLocation()
  const [shown, setShown] = useState<LeftMatch | null>(null)
  const [lastTable, setLastTable] = useState<string | null>(null)
  if (isTable(path) && path !== lastTable) setLastTable(path)
  const again = { refetchInterval: shown?.standing === 'running' && READ_EVERY, refetchOnWindowFocus: true } as const
  const own = useQuery({ ...myChallengesQuery, ...again })
  const free = useQuery({ ...freeMatchesQuery(isTable(path) ? path : ''), ...again })
  const matches = ownMatches(own.data ?? [], free.data?.activeMatches ?? [], String(user?.id ?? ''))
  const isListed = own.data !== undefined && free.data !== undefined
  const current = leftMatch(shown, matches, { path, lastTable, isListed })
  if (current?.path !== shown?.path || current?.standing !== shown?.standing) setShown(current)

  const endedPath = current !== null && current.standing !== 'running' ? current.path : null
  useEffect(() => {
    if (endedPath === null) return undefined
    dropPopupsTo(endedPath)
    const timer = setTimeout(() => setShown(null), RESULT_STAYS)
    return () => clearTimeout(timer)
  }, [endedPath])
  return { match: current, others: runningElsewhere(matches, path).filter((match) => match.path !== current?.path) }
}

const results = {
  win: 'chess.youWon',
  loss: 'chess.youLost',
  draw: 'gameHistory.draw',
  cancelled: 'gameHistory.cancelled',
  over: 'nav.matchOver',
} as const satisfies Record<Exclude<MatchStanding, 'running'>, string>

const linkStyle = 'flex h-11 items-center justify-center rounded-md text-xs leading-4 font-medium @3xs:text-sm'

function useMatchLook({ game, stake }: LeftMatch) {
  const { t, localized } = useI18n()
  const entry = GAME_TYPE_CATALOG[game]
  return {
    icon: GAME_TYPE_ICONS[game] ?? Undo2,
    name: entry ? localized(entry.name, entry.nameAr) : game,
    stake: stake ?? t('nav.freeMatch'),
  }
}

/** Leads back to the running matches from every other page. It has its own place in the header, so nothing moves for it. */
export default function WayBack() {
  const { match, others } = useLeftMatches()
  if (match === null) return null
  return (
    // A tablet's header has no more room beside the navigation than a phone's.
    <div className="@container flex min-w-0 flex-1 justify-center">
      <MatchLink match={match} otherCount={others.length} />
      {others.slice(0, MOST_OTHERS).map((other) => (
        <OtherMatchLink key={other.path} match={other} />
      ))}
    </div>
  )
}

function MatchLink({ match, otherCount }: { match: LeftMatch; otherCount: number }) {
  const { t } = useI18n()
  const { icon: Icon, name, stake } = useMatchLook(match)
  const { path, standing } = match
  const isRunning = standing === 'running'
  return (
    <Link
      href={path}
      className={cn(
        linkStyle,
        // Beside the icon a phone's header has no room for a word in most languages.
        'relative min-w-0 px-1 @max-3xs:flex-col @3xs:gap-x-1.5 @3xs:px-3',
        // Only tinted: a solid button in the header would compete with the main button of every page.
        isRunning ? 'bg-primary/12 text-primary-text' : 'bg-muted text-foreground',
        standing === 'win' && 'bg-success text-success-foreground',
      )}
      data-testid="link-running-match"
    >
      <Icon className="size-4 shrink-0 @3xs:size-5" aria-hidden />
      {isRunning && (
        <>
          <span className="max-w-full truncate @3xs:shrink-0 @xs:hidden">{t('games.play')}</span>
          <span className="shrink-0 @max-xs:sr-only">{t('nav.backToMatch')}</span>
        </>
      )}
      <span className="truncate @max-3xs:sr-only">{name}</span>
      {isRunning ? <Money className="@max-3xs:sr-only">{stake}</Money> : t(results[standing])}
      {otherCount > 0 && (
        <span className="tabular absolute -end-2 -top-1.5 rounded-full bg-foreground px-1 text-background @md:hidden">
          <bdi>+{otherCount}</bdi>
        </span>
      )}
    </Link>
  )
}

/** Shown where the header has room; elsewhere the first link counts them. */
function OtherMatchLink({ match }: { match: LeftMatch }) {
  const { t } = useI18n()
  const { icon: Icon, name, stake } = useMatchLook(match)
  const label = `${t('nav.backToMatch')} ${name} ${stake}`
  return (
    <Link
      href={match.path}
      aria-label={label}
      title={label}
      className={cn(linkStyle, 'ms-1 w-10 shrink-0 bg-primary/12 text-primary-text @max-md:hidden')}
      data-testid="link-other-match"
    >
      <Icon className="size-5" aria-hidden />
    </Link>
  )
}
