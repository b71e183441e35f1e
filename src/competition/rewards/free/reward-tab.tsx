import type { ReactNode } from 'react'
import { coinText } from '@/core/money/project-currency'
import { Card, CardContent, CardDescription, CardHeader, CardTitle } from '@/kit/card'
import { Progress } from '@/kit/progress'

export function RewardTab({ title, description, children }: { title: string; description: string; children: ReactNode }) {
  return (
    <Card>
      <CardHeader>
        <CardTitle>{title}</CardTitle>
        <CardDescription>{description}</CardDescription>
      </CardHeader>
      <CardContent className="flex flex-col gap-5">{children}</CardContent>
    </Card>
  )
}

/** What a reward brings, and the button that claims it. */
export function RewardRow({ amount, note, children }: { amount: number; note: string; children?: ReactNode }) {
  return (
    <div className="flex flex-wrap items-center justify-between gap-x-4 gap-y-3 rounded-lg bg-muted p-4">
      <div className="flex flex-col">
        <bdi className="tabular text-lg font-semibold text-coin">{coinText(amount, 2)}</bdi>
        <span className="text-sm text-muted-foreground">{note}</span>
      </div>
      {children}
    </div>
  )
}

export function UsedUp({ label, figure, share }: { label: string; figure: ReactNode; share: number }) {
  return (
    <div className="flex flex-col gap-2">
      <div className="flex justify-between gap-4 text-sm">
        <span className="text-muted-foreground">{label}</span>
        <span className="tabular font-medium">{figure}</span>
      </div>
      <Progress value={share} label={label} />
    </div>
  )
}
