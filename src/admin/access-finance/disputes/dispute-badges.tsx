import { Badge } from '@/kit/badge'

const statusVariants = { resolved: 'default', open: 'destructive', investigating: 'outline' } as const
const priorities = { open: ['high', 'secondary'], investigating: ['medium', 'outline'] } as const

/** The status, and the priority that follows from it. */
export function DisputeBadges({ status }: { status: string }) {
  const variant = Object.hasOwn(statusVariants, status) ? statusVariants[status as keyof typeof statusVariants] : 'secondary'
  const [priority, look] = Object.hasOwn(priorities, status)
    ? priorities[status as keyof typeof priorities]
    : (['low', 'default'] as const)
  return (
    <span className="flex flex-wrap gap-1.5">
      <Badge variant={variant}>{status}</Badge>
      <Badge variant={look}>{priority}</Badge>
    </span>
  )
}
