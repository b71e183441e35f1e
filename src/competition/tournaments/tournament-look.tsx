import { Clock, Crown, Dices, Gamepad2, Gem, type LucideIcon, Target } from 'lucide-react'
import type { ComponentProps } from 'react'
import { timeLeftText } from '@/competition/tournaments/bracket'
import { useNow } from '@/core/shared/use-now'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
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

type BadgeVariant = ComponentProps<typeof Badge>['variant']

const TOURNAMENT_STATUS_BADGES: Readonly<Record<string, [english: string, arabic: string, variant: BadgeVariant]>> = {
  upcoming: ['Upcoming', 'قادمة', 'info'],
  registration: ['Registration Open', 'التسجيل مفتوح', 'success'],
  in_progress: ['In Progress', 'جارية', 'warning'],
  completed: ['Completed', 'مكتملة', 'secondary'],
  cancelled: ['Cancelled', 'ملغاة', 'destructive'],
}

export function TournamentStatusBadge({ status }: { status: string }) {
  const { localized } = useI18n()
  const [english, arabic, variant] = (Object.hasOwn(TOURNAMENT_STATUS_BADGES, status) && TOURNAMENT_STATUS_BADGES[status]) || [
    status,
    status,
    'secondary' as const,
  ]
  return <Badge variant={variant}>{localized(english, arabic)}</Badge>
}

export const isBeforeStart = (status: string) => status === 'upcoming' || status === 'registration'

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
