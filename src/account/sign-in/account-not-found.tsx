/*
 * Tells someone that the account ID they signed in with is unknown, and repeats the ID so that a
 * typing mistake shows. From here they either close the dialog and try again, or move on to quick
 * registration. Both ways go through the shared sign-in flow; this component keeps no state.
 */
import { UserX, Zap } from 'lucide-react'
import { ButtonPair } from '@/account/sign-in/button-pair'
import { IdentifierBox } from '@/account/sign-in/labelled-value'
import { StepHeading } from '@/account/sign-in/step-heading'
import { useFlow } from '@/account/sign-in/use-sign-in-flow'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'

export function AccountNotFound({ accountId }: { accountId: string }) {
  const { t } = useI18n()
  const { closeDialog, selectTab } = useFlow()

  // Closing the dialog and choosing the tab are separate calls of the flow, so this button needs
  // both.
  const registerInstead = () => {
    closeDialog()
    selectTab('one-click')
  }

  return (
    <>
      <StepHeading
        icon={UserX}
        iconClassName="text-destructive-text"
        title={t('auth.accountNotFound')}
        description={t('auth.accountIdNotFound')}
      />
      <IdentifierBox label={t('auth.accountId')} identifier={accountId} />
      <p className="text-sm text-muted-foreground">{t('auth.useQuickTab')}</p>
      <ButtonPair>
        <Button className="w-full" variant="outline" onClick={closeDialog} data-testid="button-close-account-not-found">
          {t('auth.tryAgain')}
        </Button>
        <Button className="w-full" onClick={registerInstead} data-testid="button-go-to-quick">
          <Zap aria-hidden />
          {t('auth.quickRegister')}
        </Button>
      </ButtonPair>
    </>
  )
}
