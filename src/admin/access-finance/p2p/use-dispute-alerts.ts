import { useEffect, useState } from 'react'
import { useAlertWords } from '@/admin/alerts/alert-telling'

const FLASHES_FOR = 5000

/** Tells new disputes in the page's words, and answers which one came in a few seconds ago. */
export function useDisputeAlerts(): string | null {
  const [flashed, flash] = useState<{ id: string } | null>(null)

  useEffect(() => {
    if (flashed === null) return
    const timer = setTimeout(() => flash(null), FLASHES_FOR)
    return () => clearTimeout(timer)
  }, [flashed])

  useAlertWords(({ entityType, entityId, title, message, severity }) => {
    if (entityType !== 'p2p_dispute') return undefined
    if (entityId !== '') flash({ id: entityId })
    return {
      title: title || 'Dispute Update',
      message: message || 'A dispute requires attention',
      variant: severity === 'critical' ? 'destructive' : undefined,
    }
  })
  return flashed?.id ?? null
}
