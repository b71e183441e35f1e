import { Gift, type LucideIcon, Trophy, Wallet } from 'lucide-react'
import type { ReactNode } from 'react'
import { Link } from 'wouter'
import { cards, domino, knight } from '@/competition/home/tile-drawings'
import type { TranslationKey } from '@/core/translation/english'
import { useI18n } from '@/core/translation/i18n-provider'
import { cn } from '@/kit/cn'

interface QuickLink {
  path: string
  title: TranslationKey
  /** A second line, where the title alone doesn't say that it is free. */
  hint?: TranslationKey
  picture: ReactNode
  ground: string
}

const icon = (Icon: LucideIcon) => <Icon className="my-2 size-8 sm:my-3 sm:size-11" />

const links: QuickLink[] = [
  { path: '/wallet', title: 'nav.wallet', picture: icon(Wallet), ground: 'from-[#1a8560] to-[#0b4a36]' },
  {
    path: '/multiplayer',
    title: 'nav.multiplayer',
    hint: 'nav.freeMatch',
    picture: knight,
    ground: 'from-[#a8743f] to-[#4a2a14]',
  },
  { path: '/challenges', title: 'nav.challenges', picture: cards, ground: 'from-[#5646a3] to-[#241a4d]' },
  { path: '/tournaments', title: 'nav.tournaments', picture: icon(Trophy), ground: 'from-[#b57f18] to-[#5c3b06]' },
  { path: '/free', title: 'nav.free', hint: 'nav.dailyRewards', picture: icon(Gift), ground: 'from-[#b0456a] to-[#571a35]' },
  { path: '/games', title: 'nav.games', picture: domino, ground: 'from-[#247a58] to-[#0c3223]' },
]

export function QuickLinks() {
  const { t } = useI18n()
  return (
    <nav aria-label={t('nav.navigation')} className="grid grid-cols-2 gap-2 min-[20rem]:grid-cols-3 sm:gap-3">
      {links.map(({ path, title, hint, picture, ground }) => (
        <Link
          key={path}
          href={path}
          className={cn(
            'flex min-w-0 flex-col items-center overflow-hidden rounded-lg bg-linear-to-b px-1 pt-1 pb-1.5 text-center text-xs text-white transition-[filter] duration-150 hover:brightness-110 active:brightness-90 active:duration-0 sm:pt-2 sm:pb-2.5',
            ground,
          )}
          data-testid={`card-quick-link-${path.slice(1)}`}
        >
          <span aria-hidden dir="ltr">
            {picture}
          </span>
          <span className="mt-auto max-w-full wrap-anywhere hyphens-auto">
            <span className="block font-semibold sm:text-base">{t(title)}</span>
            {hint && <span className="block">{t(hint)}</span>}
          </span>
        </Link>
      ))}
    </nav>
  )
}
