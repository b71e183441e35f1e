/*
 * Gives the payment security tables and the investigation one look for risk levels and times.
 */
import { dateIn } from '@/core/translation/format-date'
import { Badge } from '@/kit/badge'

const variants: Readonly<Record<string, 'destructive' | 'secondary'>> = {
  critical: 'destructive',
  high: 'destructive',
  medium: 'secondary',
}

export function RiskBadge({ level, score }: { level: string; score?: number }) {
  // hasOwn keeps a level such as 'constructor' from finding an inherited member. Unlisted levels
  // get the outline.
  return (
    <Badge variant={(Object.hasOwn(variants, level) && variants[level]) || 'outline'}>
      {level.toUpperCase()}
      {score !== undefined && ` • ${score}`}
    </Badge>
  )
}

export const securityTime = (date: string): string => {
  // An empty date goes in as null, and an en dash coming back becomes the hyphen used in these
  // tables.
  const text = dateIn(undefined, date || null, { dateStyle: 'short', timeStyle: 'short' })
  return text === '–' ? '-' : text
}
