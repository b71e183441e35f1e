/*
 * Shows up to ten sign-in attempts of the user with address, device, result and time. The query
 * fetches the list, select turns it into entries and cuts it, and the card draws one of four
 * states: loading, failed, empty or the rows. Each entry becomes an AttemptRow, which fills in a
 * text where address or device is missing.
 */
import { useQuery } from '@tanstack/react-query'
import { Globe, History } from 'lucide-react'
import { Moment } from '@/account/settings/security/moment'
import { type LoginHistoryEntry, readLoginHistoryEntry } from '@/account/settings/security/sessions'
import { readList } from '@/core/records/read-values'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { CardSkeleton, SettingsCard } from '@/core/parts/settings-card'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { ListRow } from '@/kit/page'

const SHOWN = 10

export function LoginHistoryCard() {
  const { t } = useI18n()
  // No queryFn is given, so the query relies on a default one set on the query client.
  const { data, error, refetch } = useQuery({
    queryKey: ['/api/user/login-history'],
    // Takes the first ten in the order readList returns them. select leaves the cached answer as
    // it is.
    select: (answer) => readList(answer, readLoginHistoryEntry).slice(0, SHOWN),
  })
  // Skeleton and error state both ask for missing data, so a failed refetch leaves the rows
  // already loaded in view.
  return (
    <SettingsCard icon={History} title={t('settings.loginHistory')} description={t('settings.loginHistoryDescription')}>
      {data === undefined && error === null && <CardSkeleton rows={3} />}
      {data === undefined && error !== null && <QueryErrorState error={error} onRetry={() => void refetch()} />}
      {data?.length === 0 && <p className="text-sm text-muted-foreground">{t('settings.noLoginHistory')}</p>}
      {data !== undefined && data.length > 0 && (
        <div className="-my-2 divide-y">
          {data.map((attempt) => (
            <AttemptRow key={attempt.id} attempt={attempt} />
          ))}
        </div>
      )}
    </SettingsCard>
  )
}

function AttemptRow({ attempt: { id, ipAddress, userAgent, isSuccess, createdAt } }: { attempt: LoginHistoryEntry }) {
  const { t } = useI18n()
  // ltr keeps the parts of the address in order on a right-to-left page; the title attribute holds
  // the whole device text where truncation cuts it.
  return (
    <ListRow
      media={<Globe className="size-5 shrink-0 text-muted-foreground" aria-hidden />}
      title={ipAddress === '' ? t('settings.unknownIP') : <bdi dir="ltr">{ipAddress}</bdi>}
      description={
        userAgent ? (
          <span dir="auto" title={userAgent} className="block max-w-[200px] truncate">
            {userAgent}
          </span>
        ) : (
          t('settings.unknownDevice')
        )
      }
      end={
        <span className="flex flex-col items-end gap-1 text-xs text-muted-foreground">
          <Badge variant={isSuccess ? 'default' : 'destructive'}>{t(isSuccess ? 'common.success' : 'settings.failed')}</Badge>
          <Moment value={createdAt} />
        </span>
      }
      className="px-0"
      data-testid={`login-history-${id}`}
    />
  )
}
