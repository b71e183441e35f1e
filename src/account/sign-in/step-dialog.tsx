import { useEffect, useRef, useState } from 'react'
import { AccountNotFound } from '@/account/sign-in/account-not-found'
import { CodeForm } from '@/account/sign-in/code-form'
import { CreateAccount } from '@/account/sign-in/create-account'
import { GeneratedCredentials } from '@/account/sign-in/generated-credentials'
import { NicknameForm } from '@/account/sign-in/nickname-form'
import { noReset, PasswordReset, type ResetEntry } from '@/account/sign-in/password-reset'
import type { SignInStep } from '@/account/sign-in/sign-in-step'
import { TwoFactorForm } from '@/account/sign-in/two-factor-form'
import { type ShownStep, useFlow } from '@/account/sign-in/use-sign-in-flow'
import { useI18n } from '@/core/translation/i18n-provider'
import { Dialog, DialogContent } from '@/kit/dialog'

/** Content that takes the place of other content in the open dialog takes over its focus too. */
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

/** The one dialog of the sign-in page: a further step takes the place of the last one. */
export default function StepDialog({ shown }: { shown: ShownStep }) {
  const { t, dir } = useI18n()
  const { closeDialog } = useFlow()
  const [lastReset, setReset] = useState(noReset)
  const { step, isOpen, number } = shown
  // A completed reset stays while the dialog fades out; the next opening begins anew.
  const reset = lastReset.stage === 'done' && isOpen ? noReset : lastReset
  const content = useFocusOnNewStep(`${number} ${reset.stage}`, isOpen)
  return (
    <Dialog open={isOpen} onOpenChange={closeDialog} dismissible={step.name !== 'credentials'}>
      <DialogContent dir={dir} closeLabel={t('common.close')} className="max-w-md">
        <div ref={content} className="flex flex-col gap-4">
          <Step key={number} step={step} reset={reset} setReset={setReset} />
        </div>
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
      return <CodeForm challenge={step.challenge} isNewAccount={step.isNewAccount} />
    case 'two-factor':
      return <TwoFactorForm challengeToken={step.challengeToken} isNewAccount={step.isNewAccount} />
    case 'create-account':
      return <CreateAccount request={step.request} />
    case 'account-not-found':
      return <AccountNotFound accountId={step.accountId} />
    case 'credentials':
      return <GeneratedCredentials registration={step.registration} />
    case 'nickname':
      return <NicknameForm registration={step.registration} />
    case 'password-reset':
      return <PasswordReset entry={reset} onChange={setReset} />
  }
}
