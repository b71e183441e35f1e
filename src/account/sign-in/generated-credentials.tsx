/*
 * Shows the account ID and password of a one-click registration and offers ways to keep them:
 * copying one or both, the device's share sheet, or a link to a messenger, mail or text message.
 * Every copy goes through useCopy, which owns the mark of what was copied last and the messages
 * about it. The full text for sharing is built once and serves the share sheet and the button that
 * copies everything. The last button leads on to the nickname step and takes the whole
 * registration along.
 */
import { Check, CircleCheck, Copy, Mail, Phone, Share2, TriangleAlert } from 'lucide-react'
import type { ReactNode } from 'react'
import { ButtonPair } from '@/account/sign-in/button-pair'
import { type Credentials, openShareSheet, shareTargets } from '@/account/sign-in/share-credentials'
import { StepHeading } from '@/account/sign-in/step-heading'
import { useFlow } from '@/account/sign-in/use-sign-in-flow'
import { copyText } from '@/core/links/copy-text'
import { openExternal } from '@/core/links/external-links'
import type { OneClickRegistration } from '@/core/session/login-result'
import { SocialIcon } from '@/core/parts/social-icons'
import { useMoment } from '@/core/helpers/use-moment'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { toast } from '@/kit/toast-manager'

/**
 * Tells which of the three copy buttons shows the check mark.
 */
type Copied = 'accountId' | 'password' | 'all'

const COPIED_MARK = 2000

/**
 * Shared by all copy buttons of the step, so that they report success and failure alike. It needs
 * the sign-in flow around it for showError.
 */
function useCopy() {
  const { t } = useI18n()
  const { showError } = useFlow()
  // Holds a single value, so copying the password after the account ID moves the check mark
  // instead of adding a second one.
  const [copied, markCopied] = useMoment<Copied>(COPIED_MARK)

  const copy = async (text: string, what: Copied) => {
    // A browser can refuse access to the clipboard. Leaving here keeps the mark and the toast from
    // claiming a copy that didn't happen.
    if (!(await copyText(text))) return showError(t('referral.copyFailed'))
    markCopied(what)
    toast({ title: t('auth.copied'), description: t(what === 'all' ? 'auth.allCopied' : 'auth.copiedToClipboard') })
  }

  return { copied, copy }
}

/** Shows the credentials of a new account: the only time that anybody sees them. */
export function GeneratedCredentials({ registration }: { registration: OneClickRegistration }) {
  const { t } = useI18n()
  const { show } = useFlow()
  const { copied, copy } = useCopy()
  // The registration may come without credentials; this fallback lets everything below read both
  // fields without asking each time.
  const credentials: Credentials = registration.credentials ?? { accountId: '', password: '' }
  // The translated text can refer to the two values by their field names, accountId and password.
  const shareText = t('auth.credentialsShareBody', { ...credentials })
  // Gives one ready address for each of the four share buttons; only the mail needs a subject.
  const targets = shareTargets(credentials, t('auth.credentialsShareMailSubject'))

  const copyAll = () => copy(shareText, 'all')
  const share = async () => {
    // When the share sheet reports that it did not do the job, the same text is copied instead,
    // and the user sees the usual toast and the mark on the copy button.
    if (!(await openShareSheet(t('auth.credentialsShareTitle'), shareText))) await copyAll()
  }

  return (
    <>
      <StepHeading icon={CircleCheck} title={t('auth.accountCreated')} description={t('auth.saveCredentials')} />
      <p className="flex items-center gap-2 rounded-md bg-destructive/12 p-3 text-sm font-medium text-destructive-text">
        <TriangleAlert className="size-5 shrink-0" aria-hidden />
        {t('auth.saveWarning')}
      </p>
      <div className="divide-y rounded-md border">
        <Credential
          caption={t('auth.accountId')}
          value={credentials.accountId}
          valueTestId="text-generated-account-id"
          buttonTestId="button-copy-account-id"
          isCopied={copied === 'accountId'}
          onCopy={() => void copy(credentials.accountId, 'accountId')}
        />
        <Credential
          caption={t('auth.password')}
          value={credentials.password}
          valueTestId="text-generated-password"
          buttonTestId="button-copy-password"
          isCopied={copied === 'password'}
          onCopy={() => void copy(credentials.password, 'password')}
        />
      </div>
      <ButtonPair>
        <Button className="w-full" variant="outline" onClick={() => void copyAll()} data-testid="button-copy-all">
          {copied === 'all' ? <Check aria-hidden /> : <Copy aria-hidden />}
          {t(copied === 'all' ? 'auth.copied' : 'auth.copyAll')}
        </Button>
        <Button className="w-full" variant="outline" onClick={() => void share()} data-testid="button-share-credentials">
          <Share2 aria-hidden />
          {t('auth.share')}
        </Button>
      </ButtonPair>
      <div className="flex items-center gap-1">
        <p className="me-auto text-sm text-muted-foreground">{t('auth.shareVia')}</p>
        <ShareTarget label="WhatsApp" address={targets.whatsapp} testId="button-share-whatsapp">
          <SocialIcon name="SiWhatsapp" />
        </ShareTarget>
        <ShareTarget label="Telegram" address={targets.telegram} testId="button-share-telegram">
          <SocialIcon name="SiTelegram" />
        </ShareTarget>
        <ShareTarget label={t('auth.email')} address={targets.email} testId="button-share-email">
          <Mail />
        </ShareTarget>
        <ShareTarget label={t('auth.phone')} address={targets.sms} testId="button-share-sms">
          <Phone />
        </ShareTarget>
      </div>
      <Button
        className="w-full"
        size="lg"
        onClick={() => show({ name: 'nickname', registration })}
        data-testid="button-credentials-saved"
      >
        {t('auth.savedCredentials')}
      </Button>
    </>
  )
}

/**
 * The row keeps no state: its parent says whether it was the last one copied, because the mark is
 * shared with the other buttons.
 */
interface CredentialProps {
  caption: string
  value: string
  valueTestId: string
  buttonTestId: string
  isCopied: boolean
  onCopy: () => void
}

/**
 * One labelled value with its copy button. The value is set left to right and apart from the text
 * around it, since punctuation in a password could otherwise change places on a right-to-left
 * page. Long values may break anywhere, so they don't push the button out of the row.
 */
function Credential({ caption, value, valueTestId, buttonTestId, isCopied, onCopy }: CredentialProps) {
  const { t } = useI18n()
  return (
    <div role="group" aria-label={caption} className="flex items-center gap-2 p-1 ps-3">
      <div className="min-w-0 flex-1 py-1">
        <p className="text-xs text-muted-foreground">{caption}</p>
        <p className="font-mono text-base font-bold wrap-anywhere">
          <bdi dir="ltr" data-testid={valueTestId}>
            {value}
          </bdi>
        </p>
      </div>
      <Button
        variant="ghost"
        size="icon"
        aria-label={t('auth.copyAll')}
        title={t('auth.copyAll')}
        onClick={onCopy}
        data-testid={buttonTestId}
      >
        {isCopied ? <Check className="text-success" /> : <Copy />}
      </Button>
    </div>
  )
}

/**
 * The label is the button's only wording, as its child is just an icon; it serves as accessible
 * name and as tooltip.
 */
interface ShareTargetProps {
  label: string
  address: string
  testId: string
  children: ReactNode
}

/**
 * Opens an address that was prepared beforehand. Nothing is reported back, so unlike copying it
 * gives no mark or toast.
 */
function ShareTarget({ label, address, testId, children }: ShareTargetProps) {
  return (
    <Button
      variant="ghost"
      size="icon"
      aria-label={label}
      title={label}
      onClick={() => openExternal(address)}
      data-testid={testId}
    >
      {children}
    </Button>
  )
}
