import { KeyRound } from 'lucide-react'
import { type FormEvent, useState } from 'react'
import { CodeField } from '@/account/sign-in/code-field'
import { StepHeading } from '@/account/sign-in/step-heading'
import { useFlow } from '@/account/sign-in/use-sign-in-flow'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'

interface TwoFactorFormProps {
  challengeToken: string
  isNewAccount: boolean
}

export function TwoFactorForm({ challengeToken, isNewAccount }: TwoFactorFormProps) {
  const { t } = useI18n()
  const { verifyTwoFactorChallenge } = useAuth()
  const { busy, run, handleLoginResult } = useFlow()
  const [code, setCode] = useState('')

  const verify = (event: FormEvent) => {
    event.preventDefault()
    void run(async () =>
      handleLoginResult(await verifyTwoFactorChallenge(challengeToken, code, !/^\d{6}$/.test(code)), isNewAccount),
    )
  }

  return (
    <form onSubmit={verify} className="flex flex-col gap-4">
      <StepHeading icon={KeyRound} title={t('settings.twoFactorAuth')} description={t('settings.twoFactorAuthDescription')} />
      <CodeField
        id="two-factor-code"
        label={t('settings.twoFactorCode')}
        value={code}
        onChange={setCode}
        hint={t('auth.backupCodeHint')}
        // Backup codes can have more than digits.
        inputMode="text"
      />
      <Button className="w-full" type="submit" loading={busy}>
        {t('settings.verify')}
      </Button>
    </form>
  )
}
