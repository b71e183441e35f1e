import { useEffect, useState } from 'react'
import { type AuthSettings, isOffered, type SocialPlatform } from '@/account/sign-in/auth-settings'
import { SocialSignIn } from '@/account/sign-in/social-sign-in'
import { useFlow } from '@/account/sign-in/use-sign-in-flow'
import { useAuth } from '@/core/session/auth-provider'
import { SocialIcon } from '@/core/parts/social-icons'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Spinner } from '@/kit/spinner'

interface SocialSectionProps {
  settings: AuthSettings | null
  platforms: readonly SocialPlatform[]
  busy: boolean
  setBusy: (busy: boolean) => void
  requireTermsAccepted: () => boolean
}

const SWITCHES = {
  google: 'googleLoginEnabled',
  facebook: 'facebookLoginEnabled',
  telegram: 'telegramLoginEnabled',
  twitter: 'twitterLoginEnabled',
} as const

const hasSwitch = (name: string): name is keyof typeof SWITCHES => Object.hasOwn(SWITCHES, name)

function offersSignIn({ name, type, runtime }: SocialPlatform, settings: AuthSettings | null): boolean {
  const key = name.trim().toLowerCase()
  if (hasSwitch(key) && !isOffered(settings, SWITCHES[key])) return false
  return Boolean(runtime?.oauthLoginEnabled ?? (type === 'oauth' || type === 'both'))
}

export function SocialSection({ settings, platforms, busy, setBusy, requireTermsAccepted }: SocialSectionProps) {
  const { t } = useI18n()
  const { refreshUser } = useAuth()
  const { handleLoginResult: goOn } = useFlow()
  const [pending, setPending] = useState<string | null>(null)
  const [signIn] = useState(() => new SocialSignIn({ t, setBusy, refreshUser, goOn }, setPending))
  useEffect(() => signIn.follow({ t, setBusy, refreshUser, goOn }))
  useEffect(() => signIn.listen(), [signIn])

  const offered = platforms.filter((platform) => offersSignIn(platform, settings))
  if (offered.length === 0) return null
  return (
    <section className="flex flex-col items-center gap-4">
      <p className="flex w-full items-center gap-3 text-sm text-muted-foreground before:h-px before:flex-1 before:bg-border after:h-px after:flex-1 after:bg-border">
        {t('auth.orContinueWith')}
      </p>
      <div className="flex flex-wrap justify-center gap-3">
        {offered.map((platform) => (
          <Button
            key={platform.id}
            variant="outline"
            size="icon"
            className="rounded-full"
            aria-label={platform.displayName}
            title={platform.displayName}
            data-testid={`button-${platform.name}-login`}
            disabled={busy || pending !== null}
            onClick={() => {
              if (requireTermsAccepted()) void signIn.begin(platform)
            }}
          >
            {busy && pending === platform.name ? <Spinner /> : <SocialIcon name={platform.icon} />}
          </Button>
        ))}
      </div>
    </section>
  )
}
