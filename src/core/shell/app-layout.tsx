import { PanelLeft, Wallet } from 'lucide-react'
import { type ReactNode, use, useEffect, useEffectEvent, useState } from 'react'
import { matchRoute, useLocation, useRouter } from 'wouter'
import { BriefBalance } from '@/core/money/balance-display'
import { NotificationBell } from '@/core/notifications/notification-bell'
import { NotificationProvider } from '@/core/notifications/notification-provider'
import { useAuth } from '@/core/session/auth-provider'
import { AppSidebar } from '@/core/shell/app-sidebar'
import { ChatOverlay } from '@/core/shell/chat-overlay'
import { LanguageSwitcher } from '@/core/shell/language-switcher'
import { MobileBottomNav } from '@/core/shell/mobile-bottom-nav'
import { PageModulesContext } from '@/core/shell/page-modules'
import { SkipLink } from '@/core/shell/skip-link'
import { ThemeToggle } from '@/core/shell/theme-toggle'
import { usePartOnDemand } from '@/core/loading/use-part-on-demand'
import { SupportChatWidget } from '@/core/support/support-chat-widget'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { useIsPhone, useIsWide } from '@/kit/use-is-phone'

const loadSheet = () => import('@/core/shell/navigation-sheet')

function SideNavigation({ open, onOpenChange }: { open: boolean; onOpenChange: (open: boolean) => void }) {
  const isPhone = useIsPhone()
  const { Part: NavigationSheet, loadPart } = usePartOnDemand(loadSheet)
  const giveUp = useEffectEvent(() => onOpenChange(false))
  const load = useEffectEvent(() => loadPart(giveUp))
  useEffect(() => {
    if (isPhone && open) load()
  }, [isPhone, open])
  if (isPhone) return NavigationSheet && <NavigationSheet open={open} onOpenChange={onOpenChange} />
  return (
    // Sticky itself: Safari doesn't stretch it along with a page that grows, and it would be scrolled away.
    <aside
      className={cn('sticky top-0 h-dvh w-64 shrink-0 border-e bg-card transition-[margin] duration-200', !open && '-ms-64')}
      inert={!open}
    >
      <AppSidebar onFollow={() => undefined} />
    </aside>
  )
}

interface HeaderProps {
  onToggleNavigation: () => void
  className?: string
  children?: ReactNode
}

function Header({ onToggleNavigation, className, children }: HeaderProps) {
  const { t } = useI18n()
  const { user } = useAuth()
  const isPhone = useIsPhone()
  const [, navigate] = useLocation()
  return (
    // Its tools keep their size and places in large letters.
    <header className={cn('pt-safe sticky top-0 z-30 border-b bg-background [--spacing:4px]', className)}>
      <div className="flex h-14 items-center gap-1 px-2 sm:px-4">
        <Button
          variant="ghost"
          size="icon"
          onClick={onToggleNavigation}
          aria-label={t('nav.navigation')}
          data-testid="button-sidebar-toggle"
        >
          <PanelLeft className="rtl:-scale-x-100" />
        </Button>
        {/* Nothing leads from one match to another. */}
        <div className="flex min-w-11 flex-1 justify-center in-data-match:*:hidden">
          {children}
        </div>
        <Button
          variant="ghost"
          onClick={() => navigate('/wallet')}
          aria-label={t('nav.wallet')}
          className="max-sm:h-11 max-sm:min-w-11 max-sm:shrink max-sm:flex-col max-sm:gap-0.5 max-sm:px-0 max-sm:py-0"
          data-testid="button-header-wallet"
        >
          <Wallet className="size-5 max-sm:size-4" aria-hidden />
          <span className="max-sm:hidden">{t('nav.wallet')}</span>
          {isPhone && (
            // A sum that is too long for its line wraps out of sight.
            <span className="flex h-4 max-w-full flex-wrap justify-center overflow-hidden text-[min(0.6875rem,14px)] leading-4 before:h-4 sm:hidden">
              <BriefBalance balance={user?.balance} className="font-semibold" />
            </span>
          )}
        </Button>
        <ThemeToggle />
        <NotificationBell />
        <LanguageSwitcher />
      </div>
    </header>
  )
}

/** For what lies over a page: moving on to another one leaves it behind. */
function useOpenOverPage(): [boolean, (open: boolean) => void] {
  const [path] = useLocation()
  const [openAt, setOpenAt] = useState<string | null>(null)
  // Or it would be open again on the way back.
  if (openAt !== null && openAt !== path) setOpenAt(null)
  return [openAt === path, (open) => setOpenAt(open ? path : null)]
}

export function useIsTable(): boolean {
  const { tables } = use(PageModulesContext)
  const { parser } = useRouter()
  const [path] = useLocation()
  return tables.some((pattern) => matchRoute(parser, pattern, path)[0])
}

/** The height that header and tab bar take of the screen. */
const frameRoom = [
  '[--frame-top:calc(env(safe-area-inset-top)+57px)] folded:[--frame-top:env(safe-area-inset-top)]',
  '[--tab-bar:0px] max-md:[--tab-bar:calc(env(safe-area-inset-bottom)+61px)]',
  'sideways:[--tab-bar:calc(env(safe-area-inset-bottom)+61px)] folded:[--tab-bar:env(safe-area-inset-bottom)]',
]

/** The frame around every page of a signed-in player; `inHeader` stands in the middle of its header. */
export function AppLayout({ inHeader, children }: { inHeader?: ReactNode; children: ReactNode }) {
  const { dir } = useI18n()
  const isPhone = useIsPhone()
  const sheet = useOpenOverPage()
  // On a tablet the side navigation would take a third of the width, so it starts closed.
  const isWide = useIsWide()
  const [chosen, setChosen] = useState<boolean | null>(null)
  const column = [chosen ?? isWide, setChosen] as const
  const [navigationOpen, setNavigationOpen] = isPhone ? sheet : column
  const [chatOpen, setChatOpen] = useOpenOverPage()
  // On the chat's own page the overlay would show the same chat over itself.
  const isChatPage = useLocation()[0] === '/chat'
  // A phone held sideways has no room for header and tabs beside a table; a button of the match brings them back.
  const besideTable = cn('folded:hidden', useIsTable() && '[:root:not([data-match])_&]:sideways:hidden')

  return (
    <NotificationProvider>
      <div dir={dir} className={cn('flex min-h-dvh overflow-x-clip', frameRoom)}>
        <SkipLink />
        <SideNavigation open={navigationOpen} onOpenChange={setNavigationOpen} />
        <div className="flex min-w-0 flex-1 flex-col overflow-x-clip">
          <Header onToggleNavigation={() => setNavigationOpen(!navigationOpen)} className={besideTable}>
            {inHeader}
          </Header>
          <main
            id="main-content"
            tabIndex={-1}
            // After a dialog has closed: a second press on its button would hit the page below.
            className="rests [animation-delay:0.5s] flex-1 scroll-mt-14 outline-none max-md:pb-24 sideways:pb-20 folded:pt-(--frame-top) folded:pb-[calc(var(--tab-bar)+1.75rem)]"
          >
            {children}
          </main>
          <SupportChatWidget isLoggedIn />
        </div>
        {/* Its arrow keys lead from tab to tab on wide screens too. */}
        <MobileBottomNav
          onToggleChat={() => setChatOpen(!chatOpen && !isChatPage)}
          isChatOpen={chatOpen || isChatPage}
          className={isPhone ? besideTable : 'hidden'}
        />
        {isPhone && chatOpen && <ChatOverlay onClose={() => setChatOpen(false)} />}
      </div>
    </NotificationProvider>
  )
}
