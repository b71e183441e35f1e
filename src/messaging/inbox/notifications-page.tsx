import { useQuery } from '@tanstack/react-query'
import { Bell, CheckCheck, X } from 'lucide-react'
import { useEffect, useRef, useState } from 'react'
import { useLocation } from 'wouter'
import { sendApiRequest } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { toSafeInternalPath } from '@/core/links/internal-links'
import { useLockedChats } from '@/core/notifications/chat-lock'
import { markRead, notificationReads, refreshNotifications } from '@/core/notifications/refresh-notifications'
import { useUnreadCount } from '@/core/notifications/unread-counts'
import { readNotifications, shownNotification, type UserNotification } from '@/core/notifications/user-notification'
import { useAuth } from '@/core/session/auth-provider'
import { EmptyState } from '@/core/parts/empty-state'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Card } from '@/kit/card'
import { ListSkeleton } from '@/kit/list'
import { LongList } from '@/kit/long-list'
import { Page, PageHeader, Section } from '@/kit/page'
import { SearchField } from '@/kit/search-field'
import { Select } from '@/kit/select'
import { filterNotifications, groupByDay, type InboxFilters, isFiltered, NO_FILTERS, TYPES } from '@/messaging/inbox/inbox-rules'
import { NotificationCard } from '@/messaging/inbox/notification-card'

const PAGE = 50

const dayTitles = { today: 'notifications.today', yesterday: 'notifications.yesterday', older: 'notifications.older' } as const

// Read to its end, or the browser counts the request as running.
const markAllRead = async () => (await sendApiRequest('POST', '/api/notifications/read-all')).text()

/** Who opens the inbox has seen what is there. What arrives later stays unread. */
function useReadOnOpening(unreadCount: number): void {
  const isSent = useRef(false)
  useEffect(() => {
    if (isSent.current || unreadCount === 0) return
    isSent.current = true
    markAllRead().then(refreshNotifications, () => undefined)
  }, [unreadCount])
}

export default function NotificationsPage() {
  const { t } = useI18n()
  const unreadCount = useUnreadCount(30_000)
  useReadOnOpening(unreadCount)
  const [filters, setFilters] = useState(NO_FILTERS)
  const readAll = useApiAction(markAllRead, { refreshes: notificationReads, failed: null })
  return (
    <Page>
      <PageHeader
        className="flex-nowrap"
        icon={Bell}
        title={t('notifications.title')}
        description={unreadCount > 0 ? `${unreadCount} ${t('notifications.unreadCountSuffix')}` : t('notifications.noNew')}
        actions={
          unreadCount > 0 && (
            <Button
              variant="secondary"
              size="sm"
              loading={readAll.isBusy}
              onClick={() => readAll.run()}
              data-testid="button-read-all"
            >
              <CheckCheck className="size-4" aria-hidden />{' '}
              <span className="max-sm:sr-only">{t('notifications.markAllRead')}</span>
            </Button>
          )
        }
      />
      <div className="@container">
        <Filters filters={filters} onChange={setFilters} />
      </div>
      <Inbox filters={filters} />
    </Page>
  )
}

function Filters({ filters, onChange }: { filters: InboxFilters; onChange: (filters: InboxFilters) => void }) {
  const { t, localized } = useI18n()
  const { type, status, search } = filters
  return (
    <div className="grid grid-cols-2 gap-2 @xl:grid-cols-4">
      <SearchField
        value={search}
        onValueChange={(text) => onChange({ ...filters, search: text })}
        placeholder={t('notifications.searchPlaceholder')}
        className="col-span-2 sm:w-full"
      />
      <Select
        value={type}
        onValueChange={(value) => onChange({ ...filters, type: value })}
        options={[
          { value: 'all', label: t('notifications.allTypes') },
          ...Object.entries(TYPES).map(([value, [name, nameAr]]) => ({ value, label: localized(name, nameAr) })),
        ]}
        placeholder={t('notifications.type')}
        aria-label={t('notifications.type')}
        triggerTestId="select-notification-type"
      />
      <Select
        value={status}
        onValueChange={(value) => onChange({ ...filters, status: value })}
        options={[
          { value: 'all', label: t('notifications.all') },
          { value: 'unread', label: t('notifications.unread') },
          { value: 'read', label: t('notifications.read') },
        ]}
        placeholder={t('notifications.status')}
        aria-label={t('notifications.status')}
        triggerTestId="select-notification-status"
      />
      {isFiltered(filters) && (
        <Button variant="ghost" size="sm" onClick={() => onChange(NO_FILTERS)} className="justify-self-start">
          <X className="size-4" aria-hidden /> {t('notifications.clearFilters')}
        </Button>
      )}
    </div>
  )
}

function Inbox({ filters }: { filters: InboxFilters }) {
  const { t, localized } = useI18n()
  const [, navigate] = useLocation()
  const enabled = useAuth().token !== null
  const isLocked = useLockedChats()
  const [page, setPage] = useState(1)
  const { data, dataUpdatedAt, error, refetch, isFetching } = useQuery({
    queryKey: ['/api/notifications', { page, limit: PAGE * page }],
    enabled,
    select: readNotifications,
  })
  // The list and the place in it stay while a longer one is read, also when that fails.
  const [kept, keep] = useState(data)
  if (data !== undefined && data !== kept) keep(data)
  const list = data ?? kept
  const [openedAt] = useState(Date.now)
  const now = dataUpdatedAt || openedAt

  const open = (notification: UserNotification) => {
    markRead(notification)
    const path = toSafeInternalPath(notification.link)
    if (path !== null) navigate(path)
  }

  if (list === undefined) {
    if (error === null) return <ListSkeleton rows={6} end={false} />
    return (
      <Card>
        <QueryErrorState error={error} onRetry={() => void refetch()} />
      </Card>
    )
  }
  const told = list.map((each) => shownNotification(each, t, isLocked))
  const shown = filterNotifications(told, filters, localized)
  const hasFailed = data === undefined && error !== null
  const mayHaveMore = data === undefined || data.length === PAGE * page
  return (
    <>
      {shown.length === 0 && (
        <Card>
          {isFiltered(filters) ? (
            <EmptyState icon={Bell} title={t('chat.results', { count: 0 })} />
          ) : (
            <EmptyState icon={Bell} title={t('notifications.empty')} description={t('notifications.emptyHint')} />
          )}
        </Card>
      )}
      {groupByDay(shown, now).map(([day, notifications]) => (
        <Section key={day} title={t(dayTitles[day])}>
          <div className="flex flex-col gap-2">
            <LongList items={notifications}>
              {(notification) => (
                <NotificationCard
                  key={notification.id}
                  notification={notification}
                  readAt={now}
                  onPress={() => open(notification)}
                />
              )}
            </LongList>
          </div>
        </Section>
      ))}
      {hasFailed && <QueryErrorState compact error={error} onRetry={() => void refetch()} />}
      {mayHaveMore && !hasFailed && (
        <Button
          variant="outline"
          loading={isFetching}
          onClick={() => setPage(page + 1)}
          className="self-center"
          data-testid="button-load-more"
        >
          {t('notifications.loadMore')}
        </Button>
      )}
    </>
  )
}
