import type { LucideIcon } from 'lucide-react'
import type { ReactNode } from 'react'
import { Card, CardContent, CardHeader, CardTitle } from '@/kit/card'

interface Figure {
  label: string
  icon: LucideIcon
  value: ReactNode
  hint?: ReactNode
}

interface FigureGridProps {
  title: string
  figures: readonly Figure[]
  className?: string
}

/** Four figures of equal weight in one card. */
export function FigureGrid({ title, figures, className }: FigureGridProps) {
  return (
    <Card className={className}>
      <CardHeader>
        <CardTitle>{title}</CardTitle>
      </CardHeader>
      <CardContent>
        <dl className="grid grid-cols-2 gap-x-4 gap-y-5">
          {figures.map(({ label, icon: Icon, value, hint }) => (
            <div key={label} className="flex min-w-0 flex-col gap-0.5">
              <dt className="flex items-center gap-1.5 text-xs text-muted-foreground">
                <Icon className="size-4 shrink-0" aria-hidden />
                {label}
              </dt>
              <dd className="tabular text-[min(1.25rem,6vw)]/7 font-semibold wrap-anywhere">{value}</dd>
              {hint && <dd className="text-xs text-muted-foreground">{hint}</dd>}
            </div>
          ))}
        </dl>
      </CardContent>
    </Card>
  )
}
