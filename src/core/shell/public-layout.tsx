/*
 * Puts a sticky header above the page passed as children, with a link home, the theme and language
 * switches and a button to log in. The text direction is set on the outermost element, so header
 * and page turn together when the language changes. The logo has an empty alternative text because
 * the link around it already has a label.
 */
import type { ReactNode } from 'react'
import { Link } from 'wouter'
import { useWayToSignIn } from '@/core/session/use-way-to-sign-in'
import { AppLogo } from '@/core/parts/app-logo'
import { LanguageSwitcher } from '@/core/shell/language-switcher'
import { ThemeToggle } from '@/core/shell/theme-toggle'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'

/** The frame in which a visitor who isn't signed in looks around. */
export function PublicLayout({ children }: { children: ReactNode }) {
  const { t, dir } = useI18n()
  // What a press on the login button does is decided by this hook, not here.
  const signIn = useWayToSignIn()
  return (
    <div dir={dir} className="min-h-dvh">
      <header className="pt-safe sticky top-0 z-30 border-b bg-background">
        <div className="flex h-14 items-center gap-1 px-2 sm:px-4">
          <Link href="/" aria-label="JEBO Home" className="flex min-h-11 min-w-0 items-center gap-2 px-2">
            <AppLogo size={28} alt="" />
            <span className="truncate font-semibold tracking-wide">JEBO</span>
          </Link>
          <span className="flex-1" />
          <ThemeToggle />
          <LanguageSwitcher />
          <Button size="sm" onClick={signIn} data-testid="button-login">
            {t('auth.login')}
          </Button>
        </div>
      </header>
      <main>{children}</main>
    </div>
  )
}
