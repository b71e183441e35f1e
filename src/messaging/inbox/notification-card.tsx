import { listIcon } from '@/core/notifications/notification-looks'
import type { Priority, UserNotification } from '@/core/notifications/user-notification'
import { useI18n } from '@/core/translation/i18n-provider'
import { timeSince } from '@/core/translation/time-since'
import { Badge } from '@/kit/badge'
import { cn } from '@/kit/cn'
import { IconSlot } from '@/kit/icon-slot'
import { IconTile } from '@/kit/icon-tile'
import { Sentence } from '@/kit/sentence'
import { tints } from '@/kit/tints'
import { isNotificationType, type NotificationType, TYPES } from '@/messaging/inbox/inbox-rules'

const colours: Record<NotificationType, string> = {
  announcement: tints.blue.soft,
  transaction: 'bg-primary/12 text-primary-text',
  security: tints.red.soft,
  promotion: tints.purple.soft,
  system: tints.gray.soft,
  p2p: tints.amber.soft,
  id_verification: tints.teal.soft,
  success: tints.green.soft,
  warning: tints.orange.soft,
}

const titleLooks: Record<Priority, string> = {
  low: 'text-muted-foreground',
  normal: '',
  high: tints.orange.text,
  urgent: 'font-semibold text-destructive-text',
}

interface NotificationCardProps {
  notification: UserNotification
  /** When the list was read. */
  readAt: number
  onPress: () => void
}

export function NotificationCard({ notification, readAt, onPress }: NotificationCardProps) {
  const { t, language, localized } = useI18n()
  const { id, type, priority, title, titleAr, message, messageAr, isRead, createdAt } = notification
  const knownType = isNotificationType(type) ? type : undefined
  const [typeName, typeNameAr] = knownType ? TYPES[knownType] : ['', '']
  const colour = colours[knownType ?? 'system']
  return (
    <button
      type="button"
      onClick={onPress}
      className={cn(
        'flex w-full min-w-0 gap-3 rounded-lg border bg-card p-4 text-start transition-colors duration-150 hover:bg-muted active:bg-accent',
        !isRead && 'border-primary/40 bg-primary/8 ring-1 ring-primary/20',
      )}
      data-testid={`notification-card-${id}`}
    >
      <IconTile className={cn('rounded-full [&_svg]:size-5', colour)}>
        <IconSlot icon={listIcon(type)} />
      </IconTile>
      <span className="flex min-w-0 flex-1 flex-col gap-1">
        <span className={cn('text-sm font-medium wrap-anywhere', titleLooks[priority])}>
          <Sentence>{localized(title, titleAr)}</Sentence>
        </span>
        <span className="line-clamp-2 text-sm wrap-anywhere text-muted-foreground">
          <Sentence>{localized(message, messageAr)}</Sentence>
        </span>
        <span className="mt-1 flex flex-wrap items-center gap-2 text-xs text-muted-foreground">
          <Badge className={cn(colour, 'empty:hidden')}>{localized(typeName, typeNameAr)}</Badge>
          {priority === 'urgent' && <Badge variant="destructive">{t('notifications.urgent')}</Badge>}
          {priority === 'high' && (
            <Badge variant="outline" className={cn(tints.orange.text, tints.orange.border)}>
              {t('notifications.important')}
            </Badge>
          )}
          {timeSince(createdAt, readAt, language)}
        </span>
      </span>
      {!isRead && (
        <span role="img" aria-label={t('notifications.unread')} className="mt-1.5 size-2 shrink-0 rounded-full bg-primary" />
      )}
    </button>
  )
}
