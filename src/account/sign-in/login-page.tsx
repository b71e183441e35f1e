import { type LucideIcon, Mail, Phone, User, Zap } from 'lucide-react'
import { type ComponentType, Suspense, useEffect, useRef, useState } from 'react'
import { reasonWords } from '@/account/sign-in/failure-words'
import { keepReferral } from '@/account/sign-in/kept-referral'
import { loadStepDialog, StepDialog } from '@/account/sign-in/lazy-step-dialog'
import { PasswordForm } from '@/account/sign-in/password-form'
import { noEntries, type PasswordEntry, type PasswordMethod } from '@/account/sign-in/password-methods'
import { QuickPanel } from '@/account/sign-in/quick-panel'
import { offeredTabs, shownTab, type SignInTab } from '@/account/sign-in/sign-in-tabs'
import { SocialSection } from '@/account/sign-in/social-section'
import { TermsBox } from '@/account/sign-in/terms-box'
import { usePasswordSignIn } from '@/account/sign-in/use-password-sign-in'
import { SignInFlowContext, useSignInFlow } from '@/account/sign-in/use-sign-in-flow'
import { useSignInMethods } from '@/account/sign-in/use-sign-in-methods'
import { afterPage } from '@/core/loading/after-page'
import { AppLogo } from '@/core/parts/app-logo'
import { LanguageSwitcher } from '@/core/shell/language-switcher'
import { ThemeToggle } from '@/core/shell/theme-toggle'
import { SupportContactsButton } from '@/core/support/support-contacts-button'
import type { TranslationKey } from '@/core/translation/english'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Tabs, TabsContent, TabsList, TabsTrigger } from '@/kit/tabs'
import { dismissToast, toast } from '@/kit/toast-manager'

const tabs: Record<SignInTab, { label: TranslationKey; icon: LucideIcon }> = {
  'one-click': { label: 'auth.quick', icon: Zap },
  account: { label: 'auth.account', icon: User },
  phone: { label: 'auth.phone', icon: Phone },
  email: { label: 'auth.email', icon: Mail },
}

/** Takes the reason of a failed social sign-in out of the address. */
function takeAddressError(): string | null {
  const address = new URL(location.href)
  const error = address.searchParams.get('error')
  if (error === null) return null
  address.searchParams.delete('error')
  history.replaceState(history.state, '', address)
  return error
}

/** What the page can do without at first: its dialog, and on wide screens a look at the games. */
function useLaterParts() {
  const [GamesLook, setGamesLook] = useState<ComponentType | null>(null)
  useEffect(
    () =>
      afterPage('drawn', () => {
        void loadStepDialog().catch(() => undefined)
        if (!matchMedia('(width >= 64rem)').matches) return
        import('@/account/sign-in/games-look').then((module) => setGamesLook(() => module.default), () => undefined)
      }),
    [],
  )
  return { GamesLook }
}

export default function LoginPage() {
  const { t, dir } = useI18n()
  const flow = useSignInFlow()
  const { busy, setBusy, show, shown, selectedTab, selectTab, showError, showFailure } = flow
  const signIn = usePasswordSignIn(flow)
  const { settings, platforms } = useSignInMethods()
  const [entries, setEntries] = useState(noEntries)
  const [areTermsAccepted, setTermsAccepted] = useState(false)
  const [areTermsMissing, setTermsMissing] = useState(false)
  const offered = offeredTabs(settings)
  const tab = shownTab(selectedTab, offered)

  const { GamesLook } = useLaterParts()
  useEffect(() => {
    const error = takeAddressError()
    if (error !== null) showError(reasonWords(error, t))
    keepReferral()
  }, [])

  const openPasswordReset = () => {
    loadStepDialog().then(() => show({ name: 'password-reset' }), showFailure)
  }

  const termsToast = useRef<number | null>(null)
  const takeTermsToastAway = () => {
    if (termsToast.current !== null) dismissToast(termsToast.current)
  }

  const requireTermsAccepted = () => {
    if (areTermsAccepted) return true
    setTermsMissing(true)
    takeTermsToastAway()
    // In short: the whole sentence stands beside the checkbox.
    const description = `${t('auth.termsConditions')} ${t('common.and')} ${t('auth.privacyPolicy')}`
    termsToast.current = toast({ variant: 'destructive', title: t('auth.termsRequiredTitle'), description })
    return false
  }

  const acceptTerms = (isAccepted: boolean) => {
    setTermsAccepted(isAccepted)
    if (!isAccepted) return
    setTermsMissing(false)
    takeTermsToastAway()
  }

  const type = (method: PasswordMethod, entry: PasswordEntry) => setEntries({ ...entries, [method]: entry })
  /** Whoever uses a form has chosen it: it must not vanish when the offered methods arrive. */
  const keepTab = () => selectTab(tab)

  return (
    <SignInFlowContext value={flow}>
      <div
        dir={dir}
        className="relative isolate flex min-h-dvh flex-col bg-[radial-gradient(40rem_24rem_at_50%_0,color-mix(in_oklab,var(--primary)_14%,transparent),transparent)]"
      >
        {GamesLook !== null && <GamesLook />}
        <header className="pt-safe">
          <div className="flex h-14 items-center justify-between px-3 sm:px-4">
            <div className="flex items-center gap-2">
              <SupportContactsButton />
              <LanguageSwitcher />
            </div>
            <ThemeToggle />
          </div>
        </header>
        {/* A fixed distance from the top: a card centred by its height would jump when the offered methods arrive. */}
        <main className="mx-auto flex w-full max-w-md flex-col gap-5 px-4 pb-6 max-sm:mt-[max(0rem,calc((100dvh-46rem)/3))] sm:mt-[max(0rem,calc(50dvh-26rem))] sm:mb-4 sm:rounded-lg sm:border sm:bg-card sm:p-8 sm:shadow-xl sm:shadow-black/10">
          <div className="flex flex-col items-center gap-1 text-center">
            <AppLogo size={64} />
            <h1 className="mt-1 text-xl font-bold">JEBO</h1>
            <p className="text-sm text-muted-foreground">{t('auth.gamingTrading')}</p>
          </div>
          <Tabs value={tab} onValueChange={(value) => selectTab(offered.find((name) => name === value) ?? null)}>
            <TabsList className="sm:self-stretch sm:bg-muted sm:bg-none">
              {offered.map((name) => {
                const { label, icon: Icon } = tabs[name]
                return (
                  <TabsTrigger
                    key={name}
                    value={name}
                    staysInView
                    className="gap-1.5 px-2 max-sm:gap-1 max-sm:px-1.5 max-sm:text-xs"
                    data-testid={`tab-${name}`}
                  >
                    <Icon aria-hidden />
                    {t(label)}
                  </TabsTrigger>
                )
              })}
            </TabsList>
            <TabsContent value={tab} onFocus={keepTab} onChange={keepTab} className="flex min-h-57 flex-col">
              {tab === 'one-click' ? (
                <QuickPanel areTermsAccepted={areTermsAccepted} requireTermsAccepted={requireTermsAccepted} />
              ) : (
                <PasswordForm
                  key={tab}
                  method={tab}
                  entry={entries[tab]}
                  onChange={(entry) => type(tab, entry)}
                  onSubmit={() => signIn(tab, entries[tab])}
                  busy={busy}
                />
              )}
            </TabsContent>
          </Tabs>
          <Button
            variant="link"
            size="sm"
            className="-my-2 self-center"
            onClick={openPasswordReset}
            data-testid="button-forgot-password"
          >
            {t('auth.forgotPassword')}
          </Button>
          <TermsBox
            isAccepted={areTermsAccepted}
            isMissing={areTermsMissing && !areTermsAccepted}
            onChange={acceptTerms}
          />
          <SocialSection
            settings={settings}
            platforms={platforms}
            busy={busy}
            setBusy={setBusy}
            requireTermsAccepted={requireTermsAccepted}
          />
        </main>
      </div>
      {shown !== null && (
        <Suspense fallback={null}>
          <StepDialog shown={shown} />
        </Suspense>
      )}
    </SignInFlowContext>
  )
}
