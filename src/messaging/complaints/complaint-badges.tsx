import { CircleAlert, CircleCheck, Clock } from 'lucide-react'
import type { StatusLooks } from '@/core/parts/status-badge'
import { Badge } from '@/kit/badge'
import { tints } from '@/kit/tints'

export const complaintStatuses: StatusLooks = {
  open: { label: 'complaints.statuses.open', variant: 'secondary', icon: CircleAlert },
  assigned: { label: 'complaints.statuses.assigned', variant: 'outline', icon: Clock },
  in_progress: { label: 'complaints.statuses.in_progress', variant: 'outline', icon: Clock },
  escalated: { label: 'complaints.statuses.escalated', variant: 'destructive', icon: CircleAlert },
  resolved: { label: 'complaints.statuses.resolved', variant: 'default', icon: CircleCheck },
  closed: { label: 'complaints.statuses.closed', variant: 'secondary', icon: CircleCheck },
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
