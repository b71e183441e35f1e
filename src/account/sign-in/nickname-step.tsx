import { NicknameForm } from '@/account/sign-in/nickname-form'
import { saveNickname } from '@/account/sign-in/nickname-requests'
import { useFlow } from '@/account/sign-in/use-sign-in-flow'
import { useAuth } from '@/core/session/auth-provider'
import type { SignedIn } from '@/core/session/login-result'
import { useI18n } from '@/core/translation/i18n-provider'

/** The last step of a quick registration, which signs the new account in. */
export function NicknameStep({ registration: { user, token } }: { registration: SignedIn }) {
  const { t } = useI18n()
  const { confirmOneClickLogin } = useAuth()
  const { busy, run, enter } = useFlow()
  const save = (nickname: string) =>
    run(async () => {
      await saveNickname(nickname, token, t('auth.failedSetNickname'))
      confirmOneClickLogin({ ...user, nickname }, token)
      enter(true)
    })
  return <NicknameForm isBusy={busy} onChosen={(nickname) => void save(nickname)} />
}
