import { type ReactElement, useEffect, useRef, useState } from 'react'
import { NotificationList } from '@/core/notifications/notification-list'
import { useDismissPopups } from '@/core/notifications/popup-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { Popover, PopoverContent, PopoverTrigger } from '@/kit/popover'

interface NotificationPopoverProps {
  /** The bell itself. */
  button: ReactElement
}

/** The latest notifications, behind the bell's button. */
export default function NotificationPopover({ button }: NotificationPopoverProps) {
  const { t } = useI18n()
  const [isOpen, setOpen] = useState(true)
  const list = useRef<HTMLDivElement>(null)
  const dismissAll = useDismissPopups()
  // The cards would lie on the list that tells the same.
  useEffect(() => {
    if (isOpen) dismissAll()
  }, [isOpen, dismissAll])
  return (
    <Popover open={isOpen} onOpenChange={setOpen}>
      <PopoverTrigger render={button} />
      <PopoverContent
        align="end"
        className="w-96 p-0"
        aria-label={t('notifications.title')}
        // On the button that marks everything as read, a second Enter would press it.
        initialFocus={list}
        data-testid="popover-notifications"
      >
        <NotificationList ref={list} onLeave={() => setOpen(false)} />
      </PopoverContent>
    </Popover>
  )
}
