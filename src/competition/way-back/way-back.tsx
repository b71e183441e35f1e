import { useQuery } from '@tanstack/react-query'
import { Undo2 } from 'lucide-react'
import { useEffect, useState } from 'react'
import { Link, useLocation } from 'wouter'
import { myChallengesQuery } from '@/competition/challenges/challenge-reads'
import { matchmakingStatusQuery } from '@/competition/matchmaking/matchmaking-records'
import { type LeftMatch, leftMatch, type MatchStanding, ownMatches } from '@/competition/way-back/left-match'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { GAME_TYPE_CATALOG, GAME_TYPE_ICONS } from '@/games/match/game-type-catalog'
import { cn } from '@/kit/cn'
import { Money } from '@/kit/money'

const READ_EVERY = 15_000
const RESULT_STAYS = 60_000

const isTable = (path: string) => /^\/(game|challenge)\//.test(path)

/** A match that the user has left for another page, until its result has been told. */
function useLeftMatch(): LeftMatch | null {
  const { user } = useAuth()
  const [path] = useLocation()
  const [told, setTold] = useState<LeftMatch | null>(null)
  const [lastTable, setLastTable] = useState<string | null>(null)
  if (isTable(path) && path !== lastTable) setLastTable(path)
  const again = { refetchInterval: told?.standing === 'running' && READ_EVERY, refetchOnWindowFocus: true } as const
  const own = useQuery({ ...myChallengesQuery, ...again })
  const free = useQuery({
    ...matchmakingStatusQuery,
    // What was read before a table was left still names its match.
    queryKey: [...matchmakingStatusQuery.queryKey, 'running', isTable(path) ? path : ''],
    ...again,
  })
  const matches = ownMatches(own.data ?? [], free.data?.activeMatches ?? [], String(user?.id ?? ''))
  const current = leftMatch(told, matches, { path, lastTable, isListed: own.data !== undefined && free.data !== undefined })
  if (current?.path !== told?.path || current?.standing !== told?.standing) setTold(current)

  const hasEnded = current !== null && current.standing !== 'running'
  useEffect(() => {
    if (!hasEnded) return undefined
    const timer = setTimeout(() => setTold(null), RESULT_STAYS)
    return () => clearTimeout(timer)
  }, [hasEnded])
  return current
}

const results: Readonly<Record<Exclude<MatchStanding, 'running'>, readonly [string, string]>> = {
  win: ['You won', 'فزت'],
  loss: ['You lost', 'خسرت'],
  draw: ['Draw', 'تعادل'],
  cancelled: ['Cancelled', 'أُلغيت'],
  over: ['Match over', 'انتهت'],
}

/** Leads back to a running match from every other page. It has its own place in the header, so nothing moves for it. */
export default function WayBack() {
  const { localized } = useI18n()
  const match = useLeftMatch()
  if (match === null) return null
  const { path, game, stake, standing } = match
  const Icon = GAME_TYPE_ICONS[game] ?? Undo2
  const entry = GAME_TYPE_CATALOG[game]
  const isRunning = standing === 'running'
  return (
    <Link
      href={path}
      className={cn(
        'flex h-11 min-w-0 flex-wrap content-center items-center justify-center gap-x-1.5 rounded-md px-1.5 text-xs leading-4 font-medium sm:flex-nowrap sm:px-3 sm:text-sm',
        isRunning ? 'bg-primary text-primary-foreground' : 'bg-muted text-foreground',
        standing === 'win' && 'bg-success text-success-foreground',
      )}
      data-testid="link-running-match"
    >
      <Icon className="size-4 shrink-0 sm:size-5" aria-hidden />
      {isRunning && (
        <span className="max-sm:max-w-12 max-sm:truncate">
          {localized('Back', 'عودة')} <span className="max-sm:sr-only">{localized('to your match:', 'إلى مباراتك:')}</span>
        </span>
      )}
      <span className="max-sm:sr-only">{entry ? localized(entry.name, entry.nameAr) : game}</span>
      {isRunning ? <Money>{stake ?? localized('Free', 'مجانية')}</Money> : localized(...results[standing])}
    </Link>
  )
}
