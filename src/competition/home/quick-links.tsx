import { Gift, type LucideIcon, Trophy, Wallet } from 'lucide-react'
import { Link } from 'wouter'
import type { TranslationKey } from '@/core/translation/english'
import { useI18n } from '@/core/translation/i18n-provider'
import { type DrawnGame, GameArt } from '@/games/art/game-art'
import { cn } from '@/kit/cn'

interface QuickLink {
  path: string
  title: TranslationKey
  /** Where the title doesn't tell what it costs. */
  hint?: TranslationKey
  /** What is played there, or an icon on a ground of its own. */
  picture: DrawnGame | { icon: LucideIcon; ground: string }
}

const links: QuickLink[] = [
  { path: '/wallet', title: 'nav.wallet', picture: { icon: Wallet, ground: 'from-[#1c8f66] to-[#0b4a36]' } },
  { path: '/multiplayer', title: 'nav.multiplayer', hint: 'nav.freeMatch', picture: 'chess' },
  { path: '/challenges', title: 'nav.challenges', picture: 'tarneeb' },
  { path: '/tournaments', title: 'nav.tournaments', picture: { icon: Trophy, ground: 'from-[#c28a1e] to-[#6b4508]' } },
  { path: '/free', title: 'nav.free', hint: 'nav.dailyRewards', picture: { icon: Gift, ground: 'from-[#b0456a] to-[#571a35]' } },
  { path: '/games', title: 'nav.games', picture: 'domino' },
]

export function QuickLinks() {
  const { t } = useI18n()
  return (
    <nav aria-label={t('nav.navigation')} className="grid grid-cols-3 gap-2 sm:gap-3">
      {links.map(({ path, title, hint, picture }) => (
        <Link
          key={path}
          href={path}
          className="flex min-w-0 flex-col items-center overflow-hidden rounded-lg border bg-card text-center transition-colors duration-150 hover:bg-accent active:bg-accent active:duration-0"
          data-testid={`card-quick-link-${path.slice(1)}`}
        >
          <Picture of={picture} />
          <span className="flex max-w-full flex-1 flex-col justify-center px-1 py-1 text-xs sm:py-2 wrap-anywhere hyphens-auto">
            <span className="font-medium sm:text-sm">{t(title)}</span>
            {hint && <span className="text-muted-foreground">{t(hint)}</span>}
          </span>
        </Link>
      ))}
    </nav>
  )
}

const PICTURE = 'h-10 w-full sm:h-16'

function Picture({ of: picture }: { of: QuickLink['picture'] }) {
  if (typeof picture === 'string') {
    return <GameArt game={picture} shape="tile" className={cn(PICTURE, 'sm:[--emblem-scale:1.4]')} />
  }
  const { icon: Icon, ground } = picture
  return (
    <span aria-hidden className={cn('flex items-center justify-center bg-linear-to-b text-white', PICTURE, ground)}>
      <Icon className="size-6 sm:size-8" />
    </span>
  )
}
