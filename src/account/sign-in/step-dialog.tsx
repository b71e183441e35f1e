import { useEffect, useRef, useState } from 'react'
import { AccountNotFound } from '@/account/sign-in/account-not-found'
import { CodeForm } from '@/account/sign-in/code-form'
import { CreateAccount } from '@/account/sign-in/create-account'
import { GeneratedCredentials } from '@/account/sign-in/generated-credentials'
import { NicknameStep } from '@/account/sign-in/nickname-step'
import { noReset, PasswordReset, type ResetEntry, withoutSecrets } from '@/account/sign-in/password-reset'
import type { SignInStep } from '@/account/sign-in/sign-in-step'
import { TwoFactorForm } from '@/account/sign-in/two-factor-form'
import { type ShownStep, useFlow } from '@/account/sign-in/use-sign-in-flow'
import { ConfirmDialog } from '@/core/parts/confirm-dialog'
import { useI18n } from '@/core/translation/i18n-provider'
import { Dialog, DialogContent } from '@/kit/dialog'

/** When a step takes the place of another one in the open dialog, the keyboard's focus moves into it. */
function useFocusOnNewStep(stepKey: string, isOpen: boolean) {
  const content = useRef<HTMLDivElement>(null)
  const last = useRef({ stepKey, isOpen })
  useEffect(() => {
    const isReplaced = last.current.isOpen && isOpen && last.current.stepKey !== stepKey
    last.current = { stepKey, isOpen }
    if (!isReplaced) return
    const target = content.current?.querySelector('input') ?? content.current?.closest<HTMLElement>('[role=dialog]')
    target?.focus()
  }, [stepKey, isOpen])
  return content
}

/** A tap beside the dialog doesn't close these: a code is on its way, or a new account's password is shown. */
const KEPT_STEPS: readonly SignInStep['name'][] = ['code', 'two-factor', 'credentials', 'nickname']

/** A reload asks before it takes away what is shown only once. */
function useAskBeforeReload(isWanted: boolean) {
  useEffect(() => {
    if (!isWanted) return
    const ask = (event: BeforeUnloadEvent) => event.preventDefault()
    window.addEventListener('beforeunload', ask)
    return () => window.removeEventListener('beforeunload', ask)
  }, [isWanted])
}

/** The one dialog of the sign-in page: a further step takes the place of the last one. */
export default function StepDialog({ shown }: { shown: ShownStep }) {
  const { t } = useI18n()
  const { closeDialog } = useFlow()
  const { step, isOpen, number } = shown
  const [lastReset, setReset] = useState<ResetEntry>(() =>
    step.name === 'password-reset' && step.sent ? { ...noReset, ...step.sent, stage: 'new-password' } : noReset,
  )
  const [isAsking, setAsking] = useState(false)
  // A completed reset stays while the dialog fades out; the next opening begins anew.
  const reset = lastReset.stage === 'done' && isOpen ? noReset : lastReset
  const isShowingCredentials = isOpen && step.name === 'credentials'
  const nameless = isOpen && step.name === 'nickname' ? step : null
  useAskBeforeReload(isShowingCredentials)
  const content = useFocusOnNewStep(`${number} ${reset.stage}`, isOpen)

  const close = () => {
    if (isShowingCredentials || nameless) return setAsking(true)
    setReset(withoutSecrets(reset))
    closeDialog()
  }
  const closeAnyway = () => {
    setAsking(false)
    closeDialog()
  }

  return (
    <Dialog open={isOpen} onOpenChange={close} dismissible={KEPT_STEPS.includes(step.name) ? 'deliberately' : true}>
      <DialogContent className="max-w-md">
        <div ref={content} className="flex flex-col gap-4">
          <Step key={number} step={step} reset={reset} setReset={setReset} />
        </div>
        <ConfirmDialog
          open={isAsking && (isShowingCredentials || nameless !== null)}
          title={nameless ? t('auth.namelessWarning', { name: nameless.registration.user.username }) : t('auth.saveWarning')}
          cancelLabel={t('common.back')}
          confirmLabel={t('common.close')}
          variant="destructive"
          onCancel={() => setAsking(false)}
          onConfirm={closeAnyway}
          cancelTestId="button-keep-credentials"
          confirmTestId="button-drop-credentials"
        />
      </DialogContent>
    </Dialog>
  )
}

interface StepProps {
  step: SignInStep
  reset: ResetEntry
  setReset: (reset: ResetEntry) => void
}

function Step({ step, reset, setReset }: StepProps) {
  switch (step.name) {
    case 'code':
      return <CodeForm step={step} />
    case 'two-factor':
      return <TwoFactorForm challengeToken={step.awaited.challengeToken} isNewAccount={step.isNewAccount} />
    case 'create-account':
      return <CreateAccount request={step.request} />
    case 'account-not-found':
      return <AccountNotFound accountId={step.accountId} />
    case 'credentials':
      return <GeneratedCredentials registration={step.registration} />
    case 'nickname':
      return <NicknameStep registration={step.registration} />
    case 'password-reset':
      return <PasswordReset entry={reset} onChange={setReset} />
  }
}
