/*
 * Draws the state of a social sign-in while the query of the address is being worked off. The
 * query goes to finishSignIn, which exchanges the code, announces the result and closes or leaves
 * the window. The type of the result then picks one of the looks.
 */
import { CircleCheck, CircleX } from 'lucide-react'
import { useEffect, useState } from 'react'
import { finishSignIn } from '@/account/auth-callback/finish-sign-in'
import { useAuth } from '@/core/session/auth-provider'
import { capitalised } from '@/core/helpers/capitalised'
import { hasSocialIcon } from '@/core/parts/social-icons'
import { AppLogo } from '@/core/parts/app-logo'
import { useI18n } from '@/core/translation/i18n-provider'
import { cn } from '@/kit/cn'
import { Spinner } from '@/kit/spinner'

/**
 * The keys are also the possible values of the status, so a new state needs its text, icon and bar
 * here. The literal types let t() check the text keys.
 */
const LOOKS = {
  processing: {
    text: 'common.loading',
    icon: <Spinner className="size-12 text-muted-foreground" />,
    bar: 'bg-primary animate-pulse',
  },
  success: {
    text: 'auth.signIn',
    icon: <CircleCheck aria-hidden className="size-12 text-success" />,
    bar: 'bg-success',
  },
  error: {
    text: 'common.error',
    icon: <CircleX aria-hidden className="size-12 text-destructive-text" />,
    bar: 'bg-destructive',
  },
} as const

/** Only a known provider: anybody can write an address, and the words would stand under the logo. */
function readCaption(query: string): string {
  // Lowercasing comes before capitalised, so "TWITTER" and "twitter" give the same name. Twitter
  // is looked up under the icon SiX, yet its caption stays "Twitter". A name without an icon gives
  // "OAuth".
  const name = capitalised(new URLSearchParams(query).get('platform')?.trim().toLowerCase() ?? '')
  return hasSocialIcon(name === 'Twitter' ? 'SiX' : `Si${name}`) ? name : 'OAuth'
}

export default function OAuthCallbackPage() {
  const { t, dir } = useI18n()
  const { refreshUser } = useAuth()
  // Read once and kept, because finishSignIn navigates away at the end. A fresh read on a later
  // render could give the effect another query and start a second run.
  const [query] = useState(() => location.search)
  const [status, setStatus] = useState<keyof typeof LOOKS>('processing')

  useEffect(() => {
    // A challenge counts as a success here, since only the error type shows the error look.
    void finishSignIn(query, refreshUser).then(({ type }) => setStatus(type === 'jebo_oauth_error' ? 'error' : 'success'))
  }, [query, refreshUser])

  const { text, icon, bar } = LOOKS[status]
  return (
    <main dir={dir} className="grid min-h-dvh place-items-center bg-radial from-primary/15 to-background p-4">
      <div className="flex w-full max-w-sm flex-col items-center gap-2 overflow-hidden rounded-lg border border-border bg-card pt-8 text-center shadow-xl">
        <AppLogo size={56} alt="JEBO" />
        <p className="mt-2 text-xs font-medium tracking-widest text-muted-foreground uppercase">{readCaption(query)}</p>
        <h1 className="text-lg font-semibold">{t('auth.signIn')}</h1>
        <p role="status" className="text-sm text-muted-foreground">
          {t(text)}
        </p>
        <div className="my-6">{icon}</div>
        <div className={cn('h-1 w-full', bar)} />
      </div>
    </main>
  )
}
