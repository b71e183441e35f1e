/*
 * Draws the short list of notifications behind the bell. The query's answer goes through
 * `readNotifications`, is cut to the first rows, passes through `shownNotification` and ends as
 * one button per row. A press hands the notification to `markRead` and, when its link gives an
 * internal path, navigates there and tells the parent through `onLeave`. Marking everything as
 * read is a request of its own, offered while the unread count is above zero.
 */
import { useQuery } from '@tanstack/react-query'
import { Bell } from 'lucide-react'
import { Fragment, type Ref } from 'react'
import { useLocation } from 'wouter'
import { sendApiRequest } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { toSafeInternalPath } from '@/core/links/internal-links'
import { useLockedChats } from '@/core/notifications/chat-lock'
import { listIcon } from '@/core/notifications/notification-looks'
import { markRead, notificationReads } from '@/core/notifications/refresh-notifications'
import { useUnreadCount } from '@/core/notifications/unread-counts'
import { readNotifications, shownNotification, type UserNotification } from '@/core/notifications/user-notification'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { useI18n } from '@/core/translation/i18n-provider'
import { timeSince } from '@/core/translation/time-since'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { IconSlot } from '@/kit/icon-slot'
import { ScrollArea } from '@/kit/scroll-area'
import { Sentence } from '@/kit/sentence'
import { Separator } from '@/kit/separator'

/**
 * The cut happens on the client: of 40 rows in the answer the first 15 are drawn, in the order in
 * which `readNotifications` gives them.
 */
const MOST_LISTED = 15

/**
 * Colours only the icon, through its wrapper. The title's look depends on `isRead` instead, so an
 * urgent notification that was read has a coloured icon beside a muted title.
 */
const priorityColours = {
  low: 'text-muted-foreground',
  normal: 'text-foreground',
  high: 'text-warning',
  urgent: 'text-destructive-text',
}

interface ListedNotificationProps {
  notification: UserNotification
  /** When the list was read. */
  readAt: number
  onPress: () => void
}

/**
 * Holds no state; the row follows its props. The age is told against `readAt` and not the current
 * time, so it stands still between renders until the list is read again.
 */
function ListedNotification({ notification, readAt, onPress }: ListedNotificationProps) {
  const { t, language, localized } = useI18n()
  const { id, type, priority, title, titleAr, message, messageAr, isRead, createdAt } = notification
  return (
    <button
      type="button"
      onClick={onPress}
      className={cn(
        'flex w-full gap-3 px-4 py-3 text-start text-sm hover:bg-muted focus-visible:-outline-offset-2',
        !isRead && 'bg-primary/8',
      )}
      data-testid={`notification-item-${id}`}
    >
      <span className={cn('mt-0.5 [&_svg]:size-5', priorityColours[priority])} aria-hidden>
        <IconSlot icon={listIcon(type)} />
      </span>
      <span className="min-w-0 flex-1">
        <span className="flex items-center gap-2">
          <span
            className={cn('line-clamp-2 min-w-0 flex-1 wrap-anywhere', isRead ? 'text-muted-foreground' : 'font-semibold')}
            data-testid={`notification-title-${id}`}
          >
            <Sentence>{localized(title, titleAr)}</Sentence>
          </span>
          {!isRead && (
            <span role="img" aria-label={t('notifications.unread')} className="size-2 shrink-0 rounded-full bg-primary" />
          )}
        </span>
        <span className="line-clamp-2 wrap-anywhere text-muted-foreground" data-testid={`notification-message-${id}`}>
          <Sentence>{localized(message, messageAr)}</Sentence>
        </span>
        <span className="text-xs text-muted-foreground">{timeSince(createdAt, readAt, language)}</span>
      </span>
    </button>
  )
}

/**
 * Stands for an answer with zero rows, which is not the same as having no answer yet.
 */
function NothingYet() {
  const { t } = useI18n()
  return (
    <div className="flex h-full flex-col items-center justify-center gap-3 text-sm text-muted-foreground">
      <Bell className="size-12 opacity-30" aria-hidden />
      <p data-testid="text-no-notifications">{t('notifications.empty')}</p>
    </div>
  )
}

interface NotificationListProps {
  /** The scrolling part. */
  ref: Ref<HTMLDivElement>
  /** The player goes on to another page. */
  onLeave: () => void
}

/** The latest notifications, read anew each time the bell opens them. */
export function NotificationList({ ref, onLeave }: NotificationListProps) {
  const { t, localized } = useI18n()
  const [, navigate] = useLocation()
  // There is no `queryFn`, so fetching relies on a default set on the query client. `select` works
  // on the cached answer: the cache keeps the raw form, and other code that uses this key has to
  // read it for itself.
  const { data, dataUpdatedAt, error, refetch } = useQuery({
    queryKey: ['/api/notifications'],
    select: readNotifications,
  })
  // Counted anew with the list, or the two would tell different things.
  const unreadCount = useUnreadCount(30_000)
  const isLocked = useLockedChats()
  // Empty while there is no data, which is why the "nothing yet" message tests `data?.length` and
  // not this array. Cutting before mapping means that `shownNotification` runs for 15 rows at
  // most.
  const latest = (data?.slice(0, MOST_LISTED) ?? []).map((each) => shownNotification(each, t, isLocked))
  // The request names no ids, so it isn't tied to the rows drawn here. `isBusy` disables the
  // button meanwhile, which keeps a second press from sending it again.
  const markAllRead = useApiAction(() => sendApiRequest('POST', '/api/notifications/read-all'), {
    refreshes: notificationReads,
  })

  // Shared by the rows and the button at the bottom. `NotificationPopover` closes itself in
  // `onLeave`.
  const leaveFor = (path: string) => {
    navigate(path)
    onLeave()
  }
  // `markRead` isn't awaited, so a slow request doesn't hold the navigation back. When the link
  // gives no internal path, the press ends there and the list stays open.
  const open = (notification: UserNotification) => {
    markRead(notification)
    const path = toSafeInternalPath(notification.link)
    if (path !== null) leaveFor(path)
  }

  // Rows take precedence over errors: if a later read fails, `data` keeps the earlier answer and
  // the rows stay. The loading line and the error state therefore both require `data` to be
  // undefined.
  return (
    <>
      <div className="flex min-h-14 items-center justify-between gap-2 ps-4 pe-2">
        <h2 className="font-semibold">{t('notifications.title')}</h2>
        {unreadCount > 0 && (
          <Button
            variant="ghost"
            size="sm"
            disabled={markAllRead.isBusy}
            onClick={() => markAllRead.run()}
            className="h-auto min-h-9 shrink py-1 text-end whitespace-normal"
            data-testid="button-mark-all-read"
          >
            {t('notifications.markAllRead')}
          </Button>
        )}
      </div>
      <Separator />
      <ScrollArea ref={ref} className="h-[300px]" aria-label={t('notifications.title')} role="group">
        {data === undefined && error === null && (
          <p className="p-8 text-center text-sm text-muted-foreground">{t('common.loading')}</p>
        )}
        {data === undefined && error !== null && <QueryErrorState error={error} onRetry={() => void refetch()} />}
        {data?.length === 0 && <NothingYet />}
        {latest.map((notification, index) => (
          <Fragment key={notification.id}>
            {index > 0 && <Separator />}
            <ListedNotification notification={notification} readAt={dataUpdatedAt} onPress={() => open(notification)} />
          </Fragment>
        ))}
      </ScrollArea>
      {latest.length > 0 && (
        <>
          <Separator />
          <Button variant="ghost" className="w-full rounded-none" onClick={() => leaveFor('/notifications')}>
            {localized(t('notifications.viewAll'), 'عرض جميع الإشعارات')}
          </Button>
        </>
      )}
    </>
  )
}
