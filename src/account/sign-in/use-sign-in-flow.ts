import { createContext, use, useEffect, useRef, useState } from 'react'
import { navigate } from 'wouter/use-browser-location'
import { CreationOffers } from '@/account/sign-in/creation-offers'
import { failureWords } from '@/account/sign-in/failure-words'
import { forgetStep, keepStep, keptStep } from '@/account/sign-in/kept-step'
import { loadStepDialog } from '@/account/sign-in/lazy-step-dialog'
import { showPostSignupPrompt } from '@/account/sign-in/post-signup-prompt'
import { type SignInStep, stepFor } from '@/account/sign-in/sign-in-step'
import type { SignInTab } from '@/account/sign-in/sign-in-tabs'
import { placeAfterSignIn } from '@/account/sign-in/wanted-place'
import { readErrorBody } from '@/core/api/request-failure'
import { within } from '@/core/api/within'
import { useAuth } from '@/core/session/auth-provider'
import type { LoginResult } from '@/core/session/login-result'
import { SIGN_IN_PATIENCE } from '@/core/session/post-sign-in'
import { useI18n } from '@/core/translation/i18n-provider'
import { dismissToast, toast } from '@/kit/toast-manager'

export interface ShownStep {
  step: SignInStep
  /** A closed dialog keeps its step while it fades out. */
  isOpen: boolean
  /** Tells two steps of the same kind apart. */
  number: number
}

async function whileBusy(setBusy: (busy: boolean) => void, work: () => Promise<void>): Promise<void> {
  setBusy(true)
  try {
    // Any request may lead to the dialog, so nothing is sent before it can open.
    await within(SIGN_IN_PATIENCE, loadStepDialog)
    await work()
  } finally {
    setBusy(false)
  }
}

/** What the forms and dialogs of the sign-in page share. */
export function useSignInFlow() {
  const { t } = useI18n()
  const { holdPage, awaitsPlayer } = useAuth()
  const [busy, setBusy] = useState(false)
  const [isRegistering, setRegistering] = useState(false)
  const [shown, setShown] = useState<ShownStep | null>(() => {
    const step = keptStep()
    return step && { step, isOpen: true, number: 1 }
  })
  // Whoever has forgotten a password has an account.
  const hasAccount = awaitsPlayer() || shown?.step.name === 'password-reset'
  const [selectedTab, selectTab] = useState<SignInTab | null>(hasAccount ? 'account' : null)
  useEffect(() => (shown === null ? undefined : keepStep(shown.step, shown.isOpen)), [shown])
  const [offers] = useState(() => new CreationOffers())

  const lastError = useRef<number | null>(null)
  const showError = (description: string) => {
    lastError.current = toast({ variant: 'destructive', title: t('common.error'), description })
  }
  const showFailure = (error: unknown) => showError(failureWords(error, t))

  const show = (step: SignInStep) => setShown((last) => ({ step, isOpen: true, number: (last?.number ?? 0) + 1 }))
  /** Changes the shown step, such as where its last code went, without drawing it anew. */
  const renew = (step: SignInStep, renewed: SignInStep) =>
    setShown((last) => (last?.step === step ? { ...last, step: renewed } : last))
  const closeDialog = () => setShown((last) => last && { ...last, isOpen: false })

  /** One request of the page: its buttons wait, and a failure ends in a toast. */
  const run = (work: () => Promise<void>) => {
    // A new attempt outdates what was said of the last one.
    if (lastError.current !== null) dismissToast(lastError.current)
    return whileBusy(setBusy, work).catch((error: unknown) => {
      // No further code would be taken: the sign-in begins anew.
      if (readErrorBody(error).errorCode === 'CHALLENGE_EXPIRED') closeDialog()
      showFailure(error)
    })
  }

  const isShowingAccount = shown?.isOpen === true && (shown.step.name === 'credentials' || shown.step.name === 'nickname')
  const isHeld = isRegistering || isShowingAccount
  /** Quick registration. Its credentials are shown once: a second press would put those of another account in their place. */
  const register = async (work: () => Promise<void>) => {
    if (isHeld) return
    setRegistering(true)
    await run(work)
    setRegistering(false)
  }
  useEffect(() => (isHeld ? holdPage() : undefined), [isHeld, holdPage])

  /** The session holds the user now, so the page may already be gone, and forgets nothing by itself. */
  const enter = (isNewAccount: boolean) => {
    forgetStep()
    closeDialog()
    if (isNewAccount) showPostSignupPrompt(t)
    navigate(placeAfterSignIn(), { replace: true })
  }

  const handleLoginResult = (result: LoginResult, isNewAccount: boolean) => {
    if (result.status === 'authenticated') enter(isNewAccount)
    else show(stepFor(result, isNewAccount))
  }

  return {
    busy,
    setBusy,
    run,
    register,
    selectedTab,
    selectTab,
    shown,
    show,
    renew,
    closeDialog,
    offers,
    showError,
    showFailure,
    enter,
    handleLoginResult,
  }
}

export type SignInFlow = ReturnType<typeof useSignInFlow>

export const SignInFlowContext = createContext<SignInFlow | null>(null)

export function useFlow(): SignInFlow {
  const flow = use(SignInFlowContext)
  if (flow === null) throw new Error('This part belongs inside the sign-in page')
  return flow
}
