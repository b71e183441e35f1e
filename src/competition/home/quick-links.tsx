import { Gamepad2, Gift, type LucideIcon, Swords, Trophy, Wallet, Zap } from 'lucide-react'
import { Link } from 'wouter'
import type { TranslationKey } from '@/core/translation/english'
import { useI18n } from '@/core/translation/i18n-provider'
import { cn } from '@/kit/cn'
import { type Tint, tints } from '@/kit/tints'

const links: { path: string; title: TranslationKey; icon: LucideIcon; tint: Tint }[] = [
  { path: '/wallet', title: 'nav.wallet', icon: Wallet, tint: 'emerald' },
  { path: '/multiplayer', title: 'nav.multiplayer', icon: Zap, tint: 'amber' },
  { path: '/challenges', title: 'nav.challenges', icon: Swords, tint: 'rose' },
  { path: '/tournaments', title: 'nav.tournaments', icon: Trophy, tint: 'purple' },
  { path: '/free', title: 'nav.free', icon: Gift, tint: 'orange' },
  { path: '/games', title: 'nav.games', icon: Gamepad2, tint: 'blue' },
]

export function QuickLinks({ className }: { className?: string }) {
  const { t } = useI18n()
  return (
    <nav aria-label={t('nav.navigation')} className={cn('grid grid-cols-3 gap-2 sm:gap-3', className)}>
      {links.map(({ path, title, icon: Icon, tint }) => (
        <Link
          key={path}
          href={path}
          className="flex min-w-0 flex-col items-center justify-center gap-2 rounded-lg border bg-card px-1 py-3 text-center transition-colors duration-150 hover:bg-accent active:bg-accent active:duration-0"
          data-testid={`card-quick-link-${path.slice(1)}`}
        >
          <span className={cn('flex size-9 items-center justify-center rounded-lg', tints[tint].soft)} aria-hidden>
            <Icon className="size-5" />
          </span>
          <span className="max-w-full text-xs font-medium hyphens-auto wrap-anywhere sm:text-sm">{t(title)}</span>
        </Link>
      ))}
    </nav>
  )
}
