import { useState } from 'react'
import { NicknameForm } from '@/account/sign-in/nickname-form'
import { showPostSignupPrompt } from '@/account/sign-in/post-signup-prompt'
import { markChanged } from '@/core/api/changed-reads'
import { sendApiRequest } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { useAuth } from '@/core/session/auth-provider'
import { currentSignIn } from '@/core/access/stored-token'
import type { User } from '@/core/session/user'
import { useIsTable } from '@/core/shell/app-layout'
import { ConfirmDialog } from '@/core/parts/confirm-dialog'
import { safeStorage } from '@/core/storage/safe-storage'
import { useI18n } from '@/core/translation/i18n-provider'
import { Dialog, DialogContent } from '@/kit/dialog'

/** Names the sign-in after which the player didn't want a nickname. */
const KEY = 'jebo_nameless_sign_in'

/** Asks a player without a nickname for one, once after each sign-in. */
export default function NicknameWindow({ user }: { user: User }) {
  const { t } = useI18n()
  const { updateUser } = useAuth()
  const [declinedIn, setDeclined] = useState(() => safeStorage.local.get(KEY))
  const [isAsking, setAsking] = useState(false)
  // Not over a board, whose clock runs on.
  const isAtTable = useIsTable()
  const { run, isSending } = useApiAction(
    (nickname: string) => sendApiRequest('POST', '/api/user/nickname', { nickname }),
    {
      failed: t('auth.failedSetNickname'),
      then: (_answer, nickname) => {
        updateUser({ ...user, nickname })
        // The profile, where a provider's new player arrives, has read the old name.
        markChanged('figures')
        showPostSignupPrompt(t)
      },
    },
  )
  const decline = () => {
    const signIn = currentSignIn()
    safeStorage.local.set(KEY, signIn ?? '')
    setDeclined(signIn)
  }

  return (
    <Dialog open={!isAtTable && declinedIn !== currentSignIn()} onOpenChange={() => setAsking(true)} dismissible="deliberately">
      <DialogContent className="max-w-md">
        <NicknameForm isBusy={isSending} onChosen={run} />
        <ConfirmDialog
          open={isAsking}
          title={t('auth.namelessWarning', { name: user.username })}
          cancelLabel={t('common.back')}
          confirmLabel={t('common.close')}
          variant="destructive"
          onCancel={() => setAsking(false)}
          onConfirm={decline}
          cancelTestId="button-keep-credentials"
          confirmTestId="button-drop-credentials"
        />
      </DialogContent>
    </Dialog>
  )
}
