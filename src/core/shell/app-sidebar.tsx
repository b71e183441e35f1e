import { LogOut } from 'lucide-react'
import { useContext } from 'react'
import { useLocation } from 'wouter'
import { BalanceDisplay } from '@/core/money/balance-display'
import { useNotificationCenter } from '@/core/notifications/notification-center-context'
import { useAuth } from '@/core/session/auth-provider'
import { AppLogo } from '@/core/parts/app-logo'
import { useAppSettings } from '@/core/shell/app-settings'
import { type NavigationItem, navigationFor } from '@/core/navigation/navigation'
import { PageModulesContext } from '@/core/shell/page-modules'
import { useI18n } from '@/core/translation/i18n-provider'
import { CountBadge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'

function SidebarLink({ item, onFollow }: { item: NavigationItem; onFollow: () => void }) {
  const { t } = useI18n()
  const [path, navigate] = useLocation()
  const { unreadCount, sectionCounts } = useNotificationCenter()
  const { ahead } = useContext(PageModulesContext)
  const isCurrent = path === item.url
  const count = item.key === 'notifications' ? unreadCount : (sectionCounts[item.key] ?? 0)
  const Icon = item.icon

  return (
    <a
      // The list is longer than most screens are high.
      ref={(row) => {
        if (isCurrent) row?.scrollIntoView({ block: 'nearest' })
      }}
      href={item.url}
      onClick={(event) => {
        if (event.ctrlKey || event.metaKey || event.shiftKey) return
        event.preventDefault()
        onFollow()
        navigate(item.url, { replace: isCurrent })
      }}
      onPointerEnter={() => void ahead.get(item.url)?.preload().catch(() => undefined)}
      aria-current={isCurrent ? 'page' : undefined}
      className={cn(
        'flex min-h-11 items-center gap-3 rounded-md px-3 text-sm text-muted-foreground hover:bg-accent hover:text-accent-foreground',
        isCurrent && 'bg-accent font-medium text-foreground',
      )}
      data-testid={`link-${item.key}`}
    >
      <Icon className={cn('size-5 shrink-0', isCurrent && 'text-primary-text')} aria-hidden />
      <span className="min-w-0 flex-1 truncate">{t(item.title)}</span>
      {!isCurrent && <CountBadge count={count} />}
    </a>
  )
}

/** The side navigation's content; the frame shows it as a column or, on phones, as a sheet. */
export function AppSidebar({ onFollow }: { onFollow: () => void }) {
  const { t } = useI18n()
  const { user, logout } = useAuth()
  const { isSectionEnabled } = useAppSettings()
  const items = navigationFor(user?.role).filter(({ key }) => isSectionEnabled(key))

  return (
    <div className="flex h-full flex-col">
      <div className="flex items-center gap-3 px-4 pt-4 pb-3">
        <AppLogo size={32} />
        <div>
          <p className="font-semibold tracking-wide" aria-hidden>
            JEBO
          </p>
          <p className="text-xs text-muted-foreground">{t(user?.role === 'admin' ? 'nav.admin' : 'nav.player')}</p>
        </div>
      </div>
      <nav className="min-h-0 flex-1 overflow-y-auto px-2 pb-2" aria-label={t('nav.navigation')}>
        <p className="px-3 py-2 text-xs text-muted-foreground">{t('nav.navigation')}</p>
        {items.map((item) => (
          <SidebarLink key={item.key} item={item} onFollow={onFollow} />
        ))}
      </nav>
      <div className="space-y-2 border-t p-4 pb-[max(1rem,env(safe-area-inset-bottom))]">
        <BalanceDisplay variant="sidebar" balance={user?.balance} />
        <div className="flex flex-wrap items-center justify-between gap-x-2">
          <span className="truncate text-xs text-muted-foreground" dir="ltr">
            @{user?.username}
          </span>
          <Button variant="ghost" size="sm" onClick={logout} className="-me-3 ms-auto" data-testid="button-logout">
            <LogOut className="rtl:rotate-180" aria-hidden />
            {t('common.signOut')}
          </Button>
        </div>
      </div>
    </div>
  )
}
