import { Gamepad2, Gift, type LucideIcon, Swords, Trophy, Wallet, Zap } from 'lucide-react'
import { Link } from 'wouter'
import type { TranslationKey } from '@/core/translation/english'
import { useI18n } from '@/core/translation/i18n-provider'
import { cn } from '@/kit/cn'
import { type Tint, tints } from '@/kit/tints'

interface QuickLink {
  path: string
  title: TranslationKey
  /** In English and Arabic, where the title doesn't tell what it costs. */
  hint?: readonly [string, string]
  icon: LucideIcon
  tint: Tint
}

const links: QuickLink[] = [
  { path: '/wallet', title: 'nav.wallet', icon: Wallet, tint: 'emerald' },
  { path: '/multiplayer', title: 'nav.multiplayer', hint: ['Free matches', 'مباريات مجانية'], icon: Zap, tint: 'amber' },
  { path: '/challenges', title: 'nav.challenges', icon: Swords, tint: 'rose' },
  { path: '/tournaments', title: 'nav.tournaments', icon: Trophy, tint: 'purple' },
  { path: '/free', title: 'nav.free', hint: ['Free rewards', 'مكافآت مجانية'], icon: Gift, tint: 'orange' },
  { path: '/games', title: 'nav.games', icon: Gamepad2, tint: 'blue' },
]

export function QuickLinks() {
  const { t, localized } = useI18n()
  return (
    <nav aria-label={t('nav.navigation')} className="grid grid-cols-3 gap-2 sm:gap-3">
      {links.map(({ path, title, hint, icon: Icon, tint }) => (
        <Link
          key={path}
          href={path}
          className="flex min-w-0 flex-col items-center justify-center gap-2 rounded-lg border bg-card px-1 py-3 text-center max-sm:gap-1.5 max-sm:py-2 transition-colors duration-150 hover:bg-accent active:bg-accent active:duration-0"
          data-testid={`card-quick-link-${path.slice(1)}`}
        >
          <span className={cn('flex size-8 items-center justify-center rounded-lg sm:size-9', tints[tint].soft)} aria-hidden>
            <Icon className="size-5" />
          </span>
          <span className="flex max-w-full flex-col text-xs wrap-anywhere hyphens-auto">
            <span className="font-medium sm:text-sm">{t(title)}</span>
            {hint && <span className="text-muted-foreground">{localized(...hint)}</span>}
          </span>
        </Link>
      ))}
    </nav>
  )
}
