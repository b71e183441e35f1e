/*
 * Lets the user hide their presence and shows how they currently appear. Switching sends the new
 * stealth mode to the server and hands the answer to `takeUser`. The switch and the badge both
 * read the user from the session, so they agree with each other and hold no state here.
 */
import { Eye } from 'lucide-react'
import { useSavedUser } from '@/account/settings/use-settings-answers'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { useAuth } from '@/core/session/auth-provider'
import type { User } from '@/core/session/user'
import { SettingsCard, SwitchRow } from '@/core/parts/settings-card'
import { StatusBadge, type StatusLooks } from '@/core/parts/status-badge'
import { useI18n } from '@/core/translation/i18n-provider'

export function PrivacyVisibilityCard() {
  const { t } = useI18n()
  const { user } = useAuth()
  const takeUser = useSavedUser()
  // The switch passes its new position straight to `run`. It is disabled while a change is busy,
  // so a second one can't overtake the first.
  const { run, isBusy } = useApiAction(
    async (stealthMode: boolean) => takeUser(await askApi('PATCH', '/api/user/status', { stealthMode })),
    {
      done: { title: t('common.updated'), description: t('settings.visibilityUpdated') },
      failed: t('settings.updateFailed'),
    },
  )
  // A missing user counts as not hidden for the switch, while the badge is left out altogether.
  return (
    <SettingsCard icon={Eye} title={t('settings.privacyVisibility')} description={t('settings.privacyDescription')}>
      <SwitchRow
        label={t('settings.stealthMode')}
        description={t('settings.stealthModeDescription')}
        checked={user?.stealthMode === true}
        onChange={run}
        disabled={isBusy}
        testId="switch-stealth-mode"
      />
      <div className="flex items-center justify-between gap-4 py-1">
        <div className="flex min-w-0 flex-col gap-0.5">
          <p className="text-sm font-medium">{t('settings.currentStatus')}</p>
          <p className="text-xs text-muted-foreground">{t('settings.currentStatusDescription')}</p>
        </div>
        {user !== null && <Visibility user={user} />}
      </div>
      <p className="rounded-md bg-muted px-3 py-2 text-sm text-muted-foreground">{t('settings.stealthModeExplanation')}</p>
    </SettingsCard>
  )
}

/**
 * The keys must match the statuses that `Visibility` works out.
 */
const visibilities: StatusLooks = {
  hidden: { label: 'settings.statusHidden', variant: 'secondary' },
  online: { label: 'settings.statusOnline', variant: 'success' },
  offline: { label: 'settings.statusOffline', variant: 'secondary' },
}

function Visibility({ user: { stealthMode, isOnline } }: { user: User }) {
  // Stealth mode outranks presence: a user who is online with stealth mode on gets "hidden". An
  // absent `isOnline` counts as offline.
  const status = stealthMode === true ? 'hidden' : isOnline === true ? 'online' : 'offline'
  return <StatusBadge of={visibilities} status={status} data-testid={`badge-status-${status}`} />
}
