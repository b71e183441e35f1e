import { Bell, BellRing } from 'lucide-react'
import { useEffect, useRef, useState } from 'react'
import { askForNotificationsOnce } from '@/core/native/startup-permissions'
import { NotificationList } from '@/core/notifications/notification-list'
import { wasJustAnnounced } from '@/core/notifications/present-notification'
import { useUnreadCount } from '@/core/notifications/unread-counts'
import { playSound } from '@/core/sound/sound-settings'
import { useI18n } from '@/core/translation/i18n-provider'
import { CountBadge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { Popover, PopoverContent, PopoverTrigger } from '@/kit/popover'

const RINGS_FOR = 4000

/** Rings when the count rises; answers whether the bell still moves. */
function useRinging(count: number): boolean {
  const previous = useRef(count)
  const [rises, setRises] = useState(0)

  useEffect(() => {
    const rose = count > previous.current
    previous.current = count
    if (!rose) return
    if (!wasJustAnnounced()) playSound('notification')
    setRises((before) => before + 1)
  }, [count])

  useEffect(() => {
    if (rises === 0) return
    const timer = setTimeout(() => setRises(0), RINGS_FOR)
    return () => clearTimeout(timer)
  }, [rises])
  return rises > 0
}

/** The header's bell with the latest notifications. */
export function NotificationBell() {
  const { t } = useI18n()
  const [isOpen, setOpen] = useState(false)
  const count = useUnreadCount(30_000)
  const isRinging = useRinging(count)
  const list = useRef<HTMLDivElement>(null)
  const BellIcon = count > 0 ? BellRing : Bell

  return (
    <Popover open={isOpen} onOpenChange={setOpen}>
      <PopoverTrigger
        onClick={askForNotificationsOnce}
        render={<Button variant="ghost" size="icon" aria-label="Notifications" data-testid="button-notification-bell" />}
      >
        <BellIcon className={cn(isRinging && 'animate-bounce text-primary-text')} aria-hidden />
        {count > 0 && (
          <span className="absolute end-0 top-0 flex">
            {isRinging && <span className="absolute inset-0 animate-ping rounded-full bg-destructive" aria-hidden />}
            <CountBadge count={count} className={cn('relative', isRinging && 'animate-pulse')} data-testid="badge-unread-count" />
          </span>
        )}
      </PopoverTrigger>
      <PopoverContent
        align="end"
        className="w-96 p-0"
        aria-label={t('notifications.title')}
        // On the button that marks everything as read, a second Enter would press it.
        initialFocus={list}
        data-testid="popover-notifications"
      >
        <NotificationList ref={list} unreadCount={count} onLeave={() => setOpen(false)} />
      </PopoverContent>
    </Popover>
  )
}
