import { useQuery, useQueryClient } from '@tanstack/react-query'
import { Bell, Link2 } from 'lucide-react'
import { useState } from 'react'
import { alertCountQuery, alertKeys, alertsQuery, changeAlertCount } from '@/admin/alerts/alert-reads'
import { type AdminAlert, readAlerts, severityLook } from '@/admin/alerts/alert-records'
import { openAlertDeepLink } from '@/admin/alerts/open-alert-deep-link'
import { useNewAlerts } from '@/admin/alerts/use-new-alerts'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { timeSince } from '@/core/translation/time-since'
import { Badge, CountBadge } from '@/kit/badge'
import { Button, buttonVariants } from '@/kit/button'
import { cn } from '@/kit/cn'
import { Popover, PopoverContent, PopoverTrigger } from '@/kit/popover'
import { ScrollArea } from '@/kit/scroll-area'
import { Separator } from '@/kit/separator'
import { toneStyle } from '@/kit/tone-style'
import { WrittenText } from '@/kit/written-text'

function AlertItem({ alert, readAt, onPress }: { alert: AdminAlert; readAt: number; onPress: () => void }) {
  const { id, title, message, severity, isRead, createdAt, deepLink } = alert
  const { icon: Icon, tone, tag } = severityLook(severity)
  return (
    <button
      type="button"
      onClick={onPress}
      className={cn(
        'flex w-full gap-3 px-4 py-3 text-start text-sm hover:bg-accent focus-visible:-outline-offset-2',
        !isRead && 'bg-muted',
      )}
      data-testid={`alert-item-${id}`}
    >
      <Icon className={cn('mt-0.5 size-4 shrink-0', toneStyle[tone])} aria-hidden />
      <span className="flex min-w-0 flex-1 flex-col gap-0.5">
        <span className="flex items-center gap-2">
          <span dir="auto" className="min-w-0 flex-1 truncate font-medium">
            {title}
          </span>
          <Badge variant={tag}>{severity || 'info'}</Badge>
        </span>
        <span className="line-clamp-2 wrap-anywhere text-muted-foreground">
          <bdi>
            <WrittenText>{message}</WrittenText>
          </bdi>
        </span>
        <span className="flex items-center gap-1.5 text-xs text-muted-foreground">
          <bdi>{timeSince(createdAt, readAt, 'en')}</bdi>
          {deepLink !== '' && <Link2 className="size-3.5" aria-hidden />}
        </span>
      </span>
    </button>
  )
}

/** The console's bell: what needs somebody, as it comes in. */
export function AdminAlertsBell() {
  const cache = useQueryClient()
  const [isOpen, setOpen] = useState(false)
  useNewAlerts(isOpen)
  const { data: alerts, dataUpdatedAt, error, refetch } = useQuery(alertsQuery)
  const count = useQuery(alertCountQuery).data ?? 0
  const markAllRead = useApiAction(() => askApi('POST', '/api/admin/alerts/read-all'), { refreshes: alertKeys, failed: null })
  const markRead = useApiAction((id: string) => askApi('POST', apiPath`/api/admin/alerts/${id}/read`), {
    refreshes: alertKeys,
    failed: null,
  })

  const open = ({ id, isRead, deepLink }: AdminAlert) => {
    if (!isRead) {
      cache.setQueryData(alertsQuery.queryKey, (held: unknown) =>
        readAlerts(held).map((alert) => (alert.id === id ? { ...alert, isRead: true } : alert)),
      )
      changeAlertCount(cache, (unread) => Math.max(0, unread - 1))
      markRead.run(id)
    }
    openAlertDeepLink(deepLink)
    setOpen(false)
  }

  return (
    <Popover open={isOpen} onOpenChange={setOpen}>
      <PopoverTrigger
        className={buttonVariants({ variant: 'ghost', size: 'icon' })}
        aria-label={count > 0 ? `Alerts, ${count} unread` : 'Alerts'}
        data-testid="button-admin-alerts"
      >
        <Bell aria-hidden />
        <CountBadge count={count} className="absolute end-0 top-0" aria-hidden />
      </PopoverTrigger>
      <PopoverContent align="end" aria-label="Alerts" className="w-80 p-0">
        <div className="flex min-h-12 items-center justify-between gap-2 ps-4 pe-2">
          <h2 className="font-semibold">Alerts</h2>
          {count > 0 && (
            <Button
              variant="ghost"
              size="sm"
              disabled={markAllRead.isBusy}
              onClick={() => markAllRead.run()}
              data-testid="button-mark-all-read"
            >
              Mark all read
            </Button>
          )}
        </div>
        <Separator />
        <ScrollArea className="h-80" role="group" aria-label="Alerts">
          {error && !alerts && <QueryErrorState compact error={error} onRetry={() => void refetch()} className="p-4" />}
          {alerts?.length === 0 && <p className="p-8 text-center text-sm text-muted-foreground">No alerts</p>}
          {alerts?.map((alert) => (
            <AlertItem key={alert.id} alert={alert} readAt={dataUpdatedAt} onPress={() => open(alert)} />
          ))}
        </ScrollArea>
      </PopoverContent>
    </Popover>
  )
}
