import { useQuery } from '@tanstack/react-query'
import { ExternalLink, LogOut } from 'lucide-react'
import { useId } from 'react'
import { Link, useLocation } from 'wouter'
import { sectionCountsQuery } from '@/admin/alerts/alert-reads'
import { type AdminLink, adminManagementLinks, adminSettingsLinks } from '@/admin/frame/admin-links'
import { useStaff } from '@/core/session/staff-session'
import { AppLogo } from '@/core/parts/app-logo'
import { CountBadge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'

const linkStyle = 'relative flex min-h-10 items-center gap-3 rounded-md px-3 text-sm hover:bg-accent hover:text-accent-foreground'

interface SidebarProps {
  /** Only the icons, for more room beside it. */
  isNarrow?: boolean
  /** Runs before the page changes. */
  onFollow?: () => void
}

function SidebarLink({ link, count, isNarrow, onFollow }: SidebarProps & { link: AdminLink; count: number }) {
  const [path] = useLocation()
  const { title, path: target, icon: Icon } = link
  const isCurrent = path === target
  return (
    <Link
      // The list is longer than most screens are high.
      ref={(row) => {
        if (isCurrent) row?.scrollIntoView({ block: 'nearest' })
      }}
      href={target}
      replace={isCurrent}
      onClick={onFollow}
      aria-current={isCurrent ? 'page' : undefined}
      title={isNarrow ? title : undefined}
      className={cn(linkStyle, isCurrent ? 'bg-accent font-medium text-foreground' : 'text-muted-foreground')}
      data-testid={`admin-link-${title.toLowerCase().replace(' ', '-')}`}
    >
      <span className="relative shrink-0">
        <Icon className={cn('size-4.5', isCurrent && 'text-primary-text')} aria-hidden />
        {!isCurrent && <CountBadge count={count} className="absolute -end-2.5 -top-2.5 h-4 min-w-4 px-1 text-[0.625rem]" />}
      </span>
      <span className={cn('min-w-0 flex-1 truncate', isNarrow && 'sr-only')}>{title}</span>
    </Link>
  )
}

interface LinkGroupProps extends SidebarProps {
  title: string
  links: readonly AdminLink[]
  /** Unread alerts by path. */
  counts?: Readonly<Record<string, number>>
}

function LinkGroup({ title, links, counts = {}, isNarrow, ...props }: LinkGroupProps) {
  const titleId = useId()
  return (
    <div role="group" aria-labelledby={titleId}>
      <p id={titleId} className={cn('px-3 pt-3 pb-1 text-xs text-muted-foreground', isNarrow && 'sr-only')}>
        {title}
      </p>
      {links.map((link) => (
        <SidebarLink key={link.path} link={link} count={(link.badge && counts[link.path]) || 0} isNarrow={isNarrow} {...props} />
      ))}
    </div>
  )
}

/** The way through the console; the frame shows it as a column or, on phones, as a sheet. */
export function AdminSidebar({ isNarrow = false, onFollow }: SidebarProps) {
  const { signOut } = useStaff()
  const [, navigate] = useLocation()
  const { data: counts } = useQuery(sectionCountsQuery)
  const leave = () => {
    navigate('/admin')
    signOut()
  }
  return (
    <div lang="en" className="flex h-full flex-col">
      <div className="flex items-center gap-3 px-4 pt-4 pb-2">
        <AppLogo size={32} alt="" />
        <div className={cn('min-w-0', isNarrow && 'sr-only')}>
          <p className="font-semibold">JEBO Admin</p>
          <p className="text-xs text-muted-foreground">Control Panel</p>
        </div>
      </div>
      <nav className="min-h-0 flex-1 overflow-x-clip overflow-y-auto px-2 pb-2" aria-label="Console">
        <LinkGroup title="Management" links={adminManagementLinks} counts={counts} isNarrow={isNarrow} onFollow={onFollow} />
        <LinkGroup title="Settings" links={adminSettingsLinks} counts={counts} isNarrow={isNarrow} onFollow={onFollow} />
        <p className={cn('px-3 pt-3 pb-1 text-xs text-muted-foreground', isNarrow && 'sr-only')}>Quick Links</p>
        <a
          href="/"
          target="_blank"
          rel="noopener"
          title={isNarrow ? 'View User App' : undefined}
          className={cn(linkStyle, 'text-muted-foreground')}
        >
          <ExternalLink className="size-4.5 shrink-0" aria-hidden />
          <span className={cn('min-w-0 flex-1 truncate', isNarrow && 'sr-only')}>View User App</span>
        </a>
      </nav>
      <div
        className={cn(
          'flex items-center justify-between gap-2 border-t p-3 pb-[max(0.75rem,env(safe-area-inset-bottom))]',
          isNarrow && 'justify-center px-0',
        )}
      >
        <div className={cn('min-w-0', isNarrow && 'sr-only')}>
          <p className="text-xs text-muted-foreground">Logged in as</p>
          <p className="truncate text-sm font-medium">Administrator</p>
        </div>
        <Button
          variant="ghost"
          size={isNarrow ? 'icon' : 'sm'}
          onClick={leave}
          title={isNarrow ? 'Sign Out' : undefined}
          data-testid="button-admin-logout"
        >
          <LogOut className="rtl:rotate-180" aria-hidden />
          <span className={cn(isNarrow && 'sr-only')}>Sign Out</span>
        </Button>
      </div>
    </div>
  )
}
