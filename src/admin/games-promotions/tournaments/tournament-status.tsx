import type { StatusLooks } from '@/core/parts/status-badge'

export const tournamentStatuses: StatusLooks = {
  upcoming: { text: 'Upcoming', variant: 'info' },
  registration: { text: 'Registration Open', variant: 'success' },
  in_progress: { text: 'In Progress', variant: 'warning' },
  completed: { text: 'Completed', variant: 'secondary' },
  cancelled: { text: 'Cancelled', variant: 'destructive' },
}

export function statusName(status: string): string {
  const look = Object.hasOwn(tournamentStatuses, status) ? tournamentStatuses[status] : undefined
  return look && 'text' in look ? look.text : status
}
