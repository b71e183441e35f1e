import { CircleAlert, CircleCheck, Clock, type LucideIcon } from 'lucide-react'
import type { ComponentProps } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { tints } from '@/kit/tints'

interface StatusLook {
  variant: ComponentProps<typeof Badge>['variant']
  icon: LucideIcon
}

const statusLooks: Readonly<Record<string, StatusLook>> = {
  open: { variant: 'secondary', icon: CircleAlert },
  assigned: { variant: 'outline', icon: Clock },
  in_progress: { variant: 'outline', icon: Clock },
  escalated: { variant: 'destructive', icon: CircleAlert },
  resolved: { variant: 'default', icon: CircleCheck },
  closed: { variant: 'secondary', icon: CircleCheck },
}
const otherStatus: StatusLook = { variant: 'outline', icon: CircleAlert }

export function StatusBadge({ status }: { status: string }) {
  const { textOr } = useI18n()
  const { variant, icon: Icon } = (Object.hasOwn(statusLooks, status) && statusLooks[status]) || otherStatus
  return (
    <Badge variant={variant}>
      <Icon aria-hidden /> {textOr(`complaints.statuses.${status}`, status)}
    </Badge>
  )
}

const priorityColours: Readonly<Record<string, string>> = {
  low: tints.blue.soft,
  medium: tints.yellow.soft,
  high: tints.orange.soft,
  urgent: tints.red.soft,
}

export function PriorityBadge({ priority }: { priority: string }) {
  const colour = Object.hasOwn(priorityColours, priority) ? priorityColours[priority] : undefined
  return (
    <Badge variant={colour === undefined ? 'outline' : null} className={colour}>
      {priority}
    </Badge>
  )
}
