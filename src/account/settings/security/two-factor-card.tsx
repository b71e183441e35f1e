/*
 * Carries two-factor sign-in from off to on and back, and shows the backup codes that come with
 * it. Three things are tracked apart: the server's status, a setup under way and the codes.
 * Starting stores a setup, the setup panel sends the typed code and hands back the backup codes,
 * and showCodes puts these on the page and into a draft. The drafts let the card tell codes that
 * still need copying from codes that never arrived. A setup under way takes precedence over the
 * status.
 */
import { useQuery } from '@tanstack/react-query'
import { Copy, ShieldCheck } from 'lucide-react'
import { useState } from 'react'
import { Moment } from '@/account/settings/security/moment'
import {
  isGmailAddress,
  readTwoFactorSetup,
  type TwoFactorSetup,
  type TwoFactorStatus,
  twoFactorStatusQuery,
} from '@/account/settings/security/two-factor'
import { BackupMail, DisableTwoFactor } from '@/account/settings/security/two-factor-panels'
import { TwoFactorSetupPanel } from '@/account/settings/security/two-factor-setup-panel'
import { useSettingsToasts } from '@/account/settings/use-settings-answers'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { copyText } from '@/core/links/copy-text'
import { useLeaveQuestion } from '@/core/links/leave-question'
import { useAuth } from '@/core/session/auth-provider'
import { useDraft } from '@/core/actions/drafts'
import { ConfirmDialog } from '@/core/parts/confirm-dialog'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { CardSkeleton, SettingsCard } from '@/core/parts/settings-card'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Notice } from '@/kit/notice'
import { toast } from '@/kit/toast-manager'

/**
 * Made once outside the component, so the draft gets the same initial array at each render.
 */
const noCodes: string[] = []
const isSecret = { isStored: false }

export function TwoFactorCard() {
  const { t, localized } = useI18n()
  const { success } = useSettingsToasts()
  const { data, error, refetch } = useQuery(twoFactorStatusQuery)
  // Null means that no setup is under way.
  const [setup, setSetup] = useState<TwoFactorSetup | null>(null)
  /** The server shows them once, so a look at another page doesn't lose them. */
  const [uncopied, setUncopied] = useDraft('backup codes', noCodes, isSecret)
  // Shown whatever the status says meanwhile.
  const [backupCodes, setBackupCodes] = useState(uncopied)
  /** True from sending a code until its answer, which holds the backup codes, is shown. */
  const [awaitsCodes, setAwaitsCodes] = useDraft('awaits backup codes', false, isSecret)
  // Takes the codes to show, or an empty array to clear them. Shown and uncopied codes start out
  // equal; copying later empties the uncopied ones alone, so the list stays readable afterwards.
  // Either way the wait for an answer is over.
  const showCodes = (codes: string[]) => {
    setBackupCodes(codes)
    setUncopied(codes)
    setAwaitsCodes(false)
  }
  // A wait that is still on while the server says enabled is taken to mean that the code was
  // accepted but the answer with the backup codes didn't get here. After a failed read the status
  // may be old, so it doesn't count.
  const hasLostCodes = awaitsCodes && error === null && data?.isEnabled === true
  // React allows a component to set its own state while rendering and renders it again at once,
  // now without the panel. The null check keeps this from repeating.
  if (hasLostCodes && setup !== null) setSetup(null)

  const start = useApiAction(async () => readTwoFactorSetup(await askApi('POST', '/api/auth/2fa/setup')), {
    done: success(t('settings.twoFactorSetupReady')),
    failed: localized('Failed to start 2FA setup', 'تعذر بدء إعداد المصادقة الثنائية'),
    // A new setup clears the codes of an earlier one, and through showCodes also a wait that an
    // earlier attempt left on.
    then: (answer) => {
      setSetup(answer)
      showCodes([])
    },
  })

  // The first match wins: setup, failed read, pending read, then the status. With the setup in
  // front, a status read that fails meanwhile doesn't take away the panel and the code being
  // typed. The panel is keyed by the setup's URI, so another setup starts with an empty code
  // field.
  const content = () => {
    if (setup !== null) {
      return (
        <TwoFactorSetupPanel
          key={setup.otpauthUri}
          setup={setup}
          onCancel={() => setSetup(null)}
          onSend={() => setAwaitsCodes(true)}
          onVerified={(codes) => {
            // The setup has to go as well: as long as it is set, the panel stays and isOn is
            // false, which would hide the forms for an enabled account.
            setSetup(null)
            showCodes(codes)
          }}
        />
      )
    }
    // After a change the old status would be wrong, so a failed read says that it failed.
    if (error !== null) return <QueryErrorState error={error} onRetry={() => void refetch()} />
    if (data === undefined) return <CardSkeleton rows={1} className="h-24" />
    // Nothing to add here once enabled; the forms for that state follow further down, after the
    // backup codes, under isOn.
    if (data.isEnabled) return null
    return (
      <Button
        loading={start.isSending}
        onClick={() => start.run()}
        className="sm:self-start"
        data-testid="button-two-factor-start-setup"
      >
        {t('settings.twoFactorSetupStart')}
      </Button>
    )
  }
  // The error is tested too because the query keeps its last data when a later read fails, and the
  // forms would then rest on an old status.
  const isOn = error === null && data?.isEnabled === true && setup === null
  return (
    <SettingsCard icon={ShieldCheck} title={t('settings.twoFactorAuth')} description={t('settings.twoFactorAuthDescription')}>
      {data !== undefined && error === null && <StatusRow status={data} />}
      {content()}
      {backupCodes.length > 0 && (
        <BackupCodes codes={backupCodes} isCopied={uncopied.length === 0} onCopied={() => setUncopied([])} />
      )}
      {hasLostCodes && <LostCodes />}
      {isOn && (
        <>
          <BackupMail onSent={() => setAwaitsCodes(false)} />
          <DisableTwoFactor onDisabled={() => showCodes([])} />
        </>
      )}
    </SettingsCard>
  )
}

function StatusRow({ status: { isEnabled, verifiedAt, backupCodesRemaining } }: { status: TwoFactorStatus }) {
  const { t } = useI18n()
  return (
    <div className="flex flex-wrap items-center justify-between gap-x-4 gap-y-2 text-sm text-muted-foreground">
      <span className="flex flex-wrap items-center gap-2">
        <Badge variant={isEnabled ? 'default' : 'secondary'}>
          {t(isEnabled ? 'settings.twoFactorEnabled' : 'settings.twoFactorDisabled')}
        </Badge>
        {verifiedAt !== undefined && (
          <span>
            {t('settings.twoFactorVerifiedAt')} <Moment value={verifiedAt} />
          </span>
        )}
      </span>
      <span>
        {t('settings.twoFactorBackupRemaining')}: {backupCodesRemaining}
      </span>
    </div>
  )
}

/**
 * As a ref callback it runs when the element is attached. Being made once out here, it keeps its
 * identity, so later renders don't scroll the page again. At detaching it gets null and does
 * nothing.
 */
const bringIntoView = (element: HTMLElement | null) => void element?.scrollIntoView({ block: 'center' })

/** The server doesn't show them again, but it makes new ones. */
function LostCodes() {
  const { t } = useI18n()
  // The address decides the advice: BackupMail serves Gmail addresses alone, so an account with
  // another one, or with none, is told settings.backupCodesAnew.
  const { user } = useAuth()
  return (
    <Notice
      ref={bringIntoView}
      tone="warning"
      title={t('settings.backupCodesLost')}
      data-testid="two-factor-lost-codes"
    >
      {isGmailAddress(user?.email)
        ? t('settings.backupCodesByMail', { section: t('settings.gmailBackup') })
        : t('settings.backupCodesAnew')}
    </Notice>
  )
}

interface BackupCodesProps {
  codes: string[]
  /**
   * True once the draft holds no uncopied codes, though the codes are still on the page.
   */
  isCopied: boolean
  onCopied: () => void
}

function BackupCodes({ codes, isCopied, onCopied }: BackupCodesProps) {
  const { t } = useI18n()
  const leaving = useLeaveQuestion(!isCopied, '/')
  const { success, failure } = useSettingsToasts()
  // Copies one code per line. onCopied runs after a success alone, so after a failed copy the
  // codes still count as uncopied and leaving is still questioned.
  const copy = async () => {
    const isDone = await copyText(codes.join('\n'))
    if (isDone) onCopied()
    toast(isDone ? success(t('settings.backupCodesCopied')) : failure(t('settings.backupCodesCopyFailed')))
  }
  return (
    <Notice ref={bringIntoView} tone="warning" title={t('settings.twoFactorBackupCodes')} data-testid="two-factor-backup-codes">
      <p className="text-muted-foreground">{t('settings.twoFactorBackupCodesDescription')}</p>
      <ul className="my-2 grid grid-cols-2 gap-2 sm:grid-cols-3">
        {codes.map((code) => (
          <li key={code} className="flex">
            <Badge variant="secondary" className="flex-1 justify-center py-1 font-mono select-text">
              <bdi dir="ltr">{code}</bdi>
            </Badge>
          </li>
        ))}
      </ul>
      <Button variant="outline" onClick={() => void copy()} className="self-start" data-testid="button-copy-backup-codes">
        <Copy aria-hidden /> {t('settings.copyBackupCodes')}
      </Button>
      <ConfirmDialog
        open={leaving.isAsking}
        title={t('settings.leaveBackupCodes')}
        description={t('settings.backupCodesNotCopied')}
        variant="destructive"
        onConfirm={leaving.leave}
        onCancel={leaving.stay}
      />
    </Notice>
  )
}
