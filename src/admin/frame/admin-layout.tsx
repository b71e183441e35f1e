import { PanelLeft } from 'lucide-react'
import { type ReactNode, useState } from 'react'
import { useLocation } from 'wouter'
import { AdminAlertsBell } from '@/admin/alerts/admin-alerts-bell'
import { AdminSidebar } from '@/admin/frame/admin-sidebar'
import { ThemeToggle } from '@/core/shell/theme-toggle'
import { SkipLink } from '@/core/shell/skip-link'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { Sheet, SheetContent, SheetTitle } from '@/kit/sheet'
import { useIsPhone, useIsWide } from '@/kit/use-is-phone'
import { useRootValue } from '@/kit/use-root-value'

/** The frame around every page of the console; it stays from page to page. */
export function AdminLayout({ children }: { children: ReactNode }) {
  const { dir } = useI18n()
  const isPhone = useIsPhone()
  const [path] = useLocation()
  // On a tablet a wide sidebar would take a third of the page: there it starts narrow.
  const isWide = useIsWide()
  const [chosen, setNarrow] = useState<boolean | null>(null)
  const isNarrow = chosen ?? !isWide
  useRootValue('--navigation-width', isPhone ? '0rem' : isNarrow ? '4rem' : '16rem')
  /** The path on which the sheet was opened; on any other one it is closed. */
  const [sheetAt, setSheetAt] = useState<string | null>(null)
  const toggle = () => (isPhone ? setSheetAt(path) : setNarrow(!isNarrow))

  return (
    <div dir={dir} className="flex min-h-dvh overflow-x-clip [--frame-top:calc(env(safe-area-inset-top)+57px)]">
      <SkipLink />
      {isPhone ? (
        <Sheet open={sheetAt === path} onOpenChange={(open) => setSheetAt(open ? path : null)}>
          <SheetContent side={dir === 'rtl' ? 'right' : 'left'} className="p-0">
            <SheetTitle className="sr-only">Control Panel</SheetTitle>
            <AdminSidebar onFollow={() => setSheetAt(null)} />
          </SheetContent>
        </Sheet>
      ) : (
        <aside
          className={cn(
            'sticky top-0 h-dvh shrink-0 border-e bg-card transition-[width] duration-200',
            isNarrow ? 'w-16' : 'w-64',
          )}
        >
          <AdminSidebar isNarrow={isNarrow} />
        </aside>
      )}
      <div className="flex min-w-0 flex-1 flex-col">
        <header className="pt-safe sticky top-0 z-30 border-b bg-background [--spacing:4px]">
          <div className="flex h-14 items-center gap-1 px-2 sm:px-4">
            <Button
              variant="ghost"
              size="icon"
              onClick={toggle}
              aria-label="Navigation"
              aria-expanded={isPhone ? undefined : !isNarrow}
              data-testid="button-admin-sidebar-toggle"
            >
              <PanelLeft className="rtl:-scale-x-100" />
            </Button>
            <span className="flex-1" />
            <AdminAlertsBell />
            <ThemeToggle />
          </div>
        </header>
        <main id="main-content" tabIndex={-1} className="rests flex-1 [animation-delay:0.5s] outline-none">
          {children}
        </main>
      </div>
    </div>
  )
}
