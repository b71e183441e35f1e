/*
 * Lists the account's sessions and lets the user end the others, one by one or together. The
 * answer of the query is narrowed by readSession before it reaches the list. Both revoke actions
 * name that query to be refreshed, so a session goes from the list through a new read and isn't
 * removed by hand. The rendered rows come from useHeldRows, while the decisions about an empty
 * list and the button for all others look at the sessions themselves.
 */
import { useQuery } from '@tanstack/react-query'
import { CircleCheck, Globe, LogOut, Monitor, MonitorSmartphone, Smartphone, Trash2 } from 'lucide-react'
import { Moment } from '@/account/settings/security/moment'
import { deviceKind, readSession, type UserSession } from '@/account/settings/security/sessions'
import { useSettingsToasts } from '@/account/settings/use-settings-answers'
import { apiPath } from '@/core/api/api-path'
import { sendApiRequest } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { readList } from '@/core/records/read-values'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { CardSkeleton, SettingsCard } from '@/core/parts/settings-card'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { IconTile } from '@/kit/icon-tile'
import { ListRow } from '@/kit/page'
import { useHeldRows } from '@/kit/use-held-rows'

/**
 * With no queryFn given, this key is all that the client's default fetcher has to go by. The
 * revoke actions refresh by the same key.
 */
const SESSIONS = ['/api/user/sessions']
/**
 * Has an entry for each result of deviceKind, so the lookup in the rows can't come back undefined.
 * A new kind needs an icon here.
 */
const icons = { phone: Smartphone, computer: Monitor, unknown: Globe }

export function SessionsCard() {
  const { t } = useI18n()
  const { data, error, refetch } = useQuery({ queryKey: SESSIONS, select: (answer) => readList(answer, readSession) })
  // Data is tested before the error: if a later read fails, the list loaded earlier stays. The
  // error state shows when there is nothing else to show.
  return (
    <SettingsCard icon={MonitorSmartphone} title={t('settings.activeSessions')} description={t('settings.activeSessionsDescription')}>
      {data !== undefined ? (
        <Sessions sessions={data} />
      ) : error === null ? (
        <CardSkeleton rows={3} className="h-16" />
      ) : (
        <QueryErrorState error={error} onRetry={() => void refetch()} />
      )}
    </SettingsCard>
  )
}

/**
 * Rendered once there is an answer, so an empty array is a result and not a sign of loading.
 */
function Sessions({ sessions }: { sessions: UserSession[] }) {
  const { t } = useI18n()
  const { success } = useSettingsToasts()
  // Both actions share the refresh and the failure text; the success message alone differs.
  const outcome = (done: string) => ({
    refreshes: [SESSIONS],
    done: success(done),
    failed: t('settings.sessionRevokeFailed'),
  })
  // One action serves all rows and gets the id at the click. While it is busy, the revoke button
  // of each row is disabled, not just the one that was pressed.
  const revoke = useApiAction(
    (id: string) => sendApiRequest('POST', apiPath`/api/user/sessions/${id}/revoke`),
    outcome(t('settings.sessionRevoked')),
  )
  // The server picks the sessions to end; exceptCurrent asks it to spare the one in use.
  const revokeOthers = useApiAction(
    () => sendApiRequest('POST', '/api/user/sessions/revoke-all', { exceptCurrent: true }),
    outcome(t('settings.allSessionsRevoked')),
  )
  // Has to stay above the early return, because React needs the same hooks in the same order at
  // each render.
  const { rows, list, left } = useHeldRows(sessions, ({ id }) => id)
  if (sessions.length === 0) return <p className="text-sm text-muted-foreground">{t('settings.noSessions')}</p>
  return (
    <>
      <div ref={list} className="-my-2 divide-y">
        {rows.map((session) => {
          // The current session gets a badge in place of a revoke button. An empty deviceInfo
          // gives the kind 'unknown', drawn as a globe, and a translated text as the title.
          const { id, deviceInfo, ipAddress, lastActiveAt, isCurrent } = session
          const Icon = icons[deviceKind(deviceInfo)]
          return (
            <ListRow
              key={id}
              {...left(session)}
              media={
                <IconTile>
                  <Icon className="size-5" aria-hidden />
                </IconTile>
              }
              title={
                <span className="flex flex-wrap items-center gap-2">
                  <bdi>{deviceInfo || t('settings.unknownDevice')}</bdi>
                  {isCurrent && (
                    <Badge variant="success">
                      <CircleCheck aria-hidden /> {t('settings.currentSession')}
                    </Badge>
                  )}
                </span>
              }
              description={
                <>
                  <bdi dir="ltr">{ipAddress}</bdi> • {t('settings.lastActive')}: <Moment value={lastActiveAt} />
                </>
              }
              end={
                !isCurrent && (
                  <Button
                    variant="ghost"
                    size="icon-sm"
                    aria-label="Revoke session"
                    disabled={revoke.isBusy}
                    onClick={() => revoke.run(id)}
                    data-testid={`button-revoke-session-${id}`}
                  >
                    <Trash2 className="text-destructive-text" />
                  </Button>
                )
              }
              className="px-0"
              data-testid={`session-item-${id}`}
            />
          )
        })}
      </div>
      {sessions.length > 1 && (
        <Button variant="outline" loading={revokeOthers.isBusy} onClick={() => revokeOthers.run()} data-testid="button-revoke-all-sessions">
          <LogOut className="rtl:-scale-x-100" aria-hidden /> {t('settings.revokeAllSessions')}
        </Button>
      )}
    </>
  )
}
