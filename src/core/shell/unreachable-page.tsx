/*
 * Tells the player that the service can't be reached while they are still signed in, and offers to
 * try again or to sign out. Both actions come from the auth provider; this page keeps no state of
 * its own. It sets the text direction itself and brings its own main element, so it can stand
 * without a frame.
 */
import { RotateCw, WifiOff } from 'lucide-react'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'

/** For a player whose session can neither be confirmed nor refused. */
export function UnreachablePage() {
  const { t, dir } = useI18n()
  // The retry's promise is dropped at the button, so nothing here waits for its outcome.
  const { tryAgain, logout } = useAuth()
  return (
    <main dir={dir} className="flex min-h-dvh flex-col items-center justify-center gap-4 p-6 text-center" role="alert">
      <span className="flex size-14 items-center justify-center rounded-full bg-muted text-muted-foreground">
        <WifiOff className="size-6" aria-hidden />
      </span>
      <div className="flex max-w-xs flex-col gap-1">
        <h1 className="text-lg font-semibold">{t('common.unreachable')}</h1>
        <p className="text-sm text-pretty text-muted-foreground">
          {t('common.stillSignedIn')}
        </p>
      </div>
      <div className="flex w-full max-w-xs flex-col gap-2">
        <Button size="lg" onClick={() => void tryAgain()} data-testid="button-reach-again">
          <RotateCw aria-hidden />
          {t('common.retry')}
        </Button>
        <Button size="lg" variant="ghost" onClick={logout} data-testid="button-sign-out-unreached">
          {t('common.signOut')}
        </Button>
      </div>
    </main>
  )
}
