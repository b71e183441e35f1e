import { Bell, BellRing } from 'lucide-react'
import { type ComponentProps, useEffect, useEffectEvent, useRef } from 'react'
import { askForNotificationsOnce } from '@/core/native/startup-permissions'
import { wasJustAnnounced } from '@/core/notifications/present-notification'
import { useUnreadCount } from '@/core/notifications/unread-counts'
import { useMoment } from '@/core/helpers/use-moment'
import { usePartOnDemand } from '@/core/loading/use-part-on-demand'
import { playSound } from '@/core/sound/sound-settings'
import { CountBadge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'

const RINGS_FOR = 4000

/** Rings when the count rises; answers whether the bell still moves. */
function useRinging(count: number): boolean {
  const previous = useRef(count)
  const [isRinging, markRinging] = useMoment<true>(RINGS_FOR)
  const ring = useEffectEvent(() => {
    if (!wasJustAnnounced()) playSound('notification')
    markRinging(true)
  })

  useEffect(() => {
    const rose = count > previous.current
    previous.current = count
    if (rose) ring()
  }, [count])
  return isRinging === true
}

const loadPopover = () => import('@/core/notifications/notification-popover')

interface BellButtonProps extends ComponentProps<typeof Button> {
  count: number
  isRinging: boolean
}

function BellButton({ count, isRinging, ...props }: BellButtonProps) {
  const BellIcon = count > 0 ? BellRing : Bell
  return (
    <Button variant="ghost" size="icon" aria-haspopup="dialog" {...props} data-testid="button-notification-bell">
      <BellIcon className={cn(isRinging && 'animate-bounce text-primary-text')} aria-hidden />
      <span className="sr-only">Notifications </span>
      {count > 0 && (
        <span className="absolute end-0 top-0 flex">
          {isRinging && <span className="absolute inset-0 animate-ping rounded-full bg-destructive" aria-hidden />}
          <CountBadge count={count} className={cn('relative', isRinging && 'animate-pulse')} data-testid="badge-unread-count" />
        </span>
      )}
    </Button>
  )
}

/** The header's bell with the latest notifications. */
export function NotificationBell() {
  const count = useUnreadCount(30_000)
  const isRinging = useRinging(count)
  const { Part: Latest, loadPart, loadAhead } = usePartOnDemand(loadPopover)
  const bell = { count, isRinging, onPointerEnter: loadAhead }
  if (Latest !== null) return <Latest button={<BellButton {...bell} />} />
  const open = () => {
    askForNotificationsOnce()
    loadPart()
  }
  return <BellButton {...bell} onClick={open} />
}
