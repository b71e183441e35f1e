import { Clock, Crown, Dices, Gamepad2, Gem, type LucideIcon, Target } from 'lucide-react'
import { timeLeftText } from '@/competition/tournaments/bracket'
import type { Tournament } from '@/competition/tournaments/tournament-records'
import { StatusBadge, type StatusLooks } from '@/core/parts/status-badge'
import { useNow } from '@/core/helpers/use-now'
import { localDate } from '@/core/translation/format-date'
import { useI18n } from '@/core/translation/i18n-provider'
import { tints } from '@/kit/tints'

interface GameLook {
  name: string
  nameAr: string
  icon: LucideIcon
  tint: keyof typeof tints
}

const TOURNAMENT_GAME_TYPES: Readonly<Record<string, GameLook>> = {
  chess: { name: 'Chess', nameAr: 'شطرنج', icon: Crown, tint: 'amber' },
  backgammon: { name: 'Backgammon', nameAr: 'طاولة', icon: Dices, tint: 'emerald' },
  domino: { name: 'Domino', nameAr: 'دومينو', icon: Target, tint: 'blue' },
  tarneeb: { name: 'Tarneeb', nameAr: 'طرنيب', icon: Gem, tint: 'purple' },
  baloot: { name: 'Baloot', nameAr: 'بلوت', icon: Gem, tint: 'rose' },
  snake: { name: 'Snake Arena', nameAr: 'أرينا الثعبان', icon: Gamepad2, tint: 'indigo' },
}

/** A game that isn't in the table goes by the server's own word for it. */
export function tournamentGame(gameType: string): GameLook {
  const known = Object.hasOwn(TOURNAMENT_GAME_TYPES, gameType) ? TOURNAMENT_GAME_TYPES[gameType] : undefined
  return known ?? { name: gameType, nameAr: gameType, icon: Gamepad2, tint: 'gray' }
}

const tournamentStatuses: StatusLooks = {
  upcoming: { text: 'Upcoming', textAr: 'قادمة', variant: 'info' },
  registration: { text: 'Registration Open', textAr: 'التسجيل مفتوح', variant: 'success' },
  in_progress: { text: 'In Progress', textAr: 'جارية', variant: 'warning' },
  completed: { text: 'Completed', textAr: 'مكتملة', variant: 'secondary' },
  cancelled: { text: 'Cancelled', textAr: 'ملغاة', variant: 'destructive' },
}

export const TournamentStatusBadge = ({ status }: { status: string }) => <StatusBadge of={tournamentStatuses} status={status} />

export const isBeforeStart = (status: string) => status === 'upcoming' || status === 'registration'

/** Why nobody can enter right now, in words with the time; null while players can. */
export function useRegistrationLimit({ registrationStartsAt, registrationEndsAt }: Tournament): string | null {
  const { t, language } = useI18n()
  const [opens, closes] = [Date.parse(registrationStartsAt), Date.parse(registrationEndsAt)]
  const now = useNow(!Number.isNaN(opens) || !Number.isNaN(closes), 0)
  const date = (time: number) => localDate(time, language, { month: 'short', day: 'numeric', hour: '2-digit', minute: '2-digit' })
  if (now < opens) return t('tournaments.registrationOpens', { date: date(opens) })
  return now >= closes ? t('tournaments.registrationClosed', { date: date(closes) }) : null
}

/** The time until a tournament begins. */
export function TournamentStartCountdown({ startsAt }: { startsAt: string }) {
  const start = Date.parse(startsAt)
  const now = useNow(!Number.isNaN(start), start)
  const text = timeLeftText(start - now)
  if (text === null) return null
  return (
    <span className="tabular inline-flex items-center gap-1 text-xs font-medium text-warning">
      <Clock className="size-3.5" aria-hidden />
      <bdi>{text}</bdi>
    </span>
  )
}
