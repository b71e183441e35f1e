import { CircleCheck, CircleX, Clock } from 'lucide-react'
import { StatusBadge, type StatusLooks } from '@/core/parts/status-badge'

const looks: StatusLooks = {
  pending: { text: 'Pending', textAr: 'قيد المراجعة', variant: 'warning', icon: Clock },
  approved: { text: 'Approved', textAr: 'موثق', variant: 'success', icon: CircleCheck },
  rejected: { text: 'Rejected', textAr: 'مرفوض', variant: 'destructive', icon: CircleX },
}

/** Nothing for a status that no check has. */
export const VerificationBadge = ({ status }: { status: string }) =>
  Object.hasOwn(looks, status) ? <StatusBadge of={looks} status={status} /> : null
