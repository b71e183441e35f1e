import type { LucideIcon } from 'lucide-react'
import type { ReactNode } from 'react'
import { cn } from '@/kit/cn'
import { DialogDescription, DialogHeader, DialogTitle } from '@/kit/dialog'

interface StepHeadingProps {
  icon: LucideIcon
  title: string
  description: ReactNode
  iconClassName?: string
}

export function StepHeading({ icon: Icon, title, description, iconClassName }: StepHeadingProps) {
  return (
    <DialogHeader>
      <DialogTitle className="flex items-start gap-2">
        <Icon className={cn('mt-1 size-5 shrink-0 text-primary-text', iconClassName)} aria-hidden />
        {title}
      </DialogTitle>
      <DialogDescription className="wrap-anywhere">{description}</DialogDescription>
    </DialogHeader>
  )
}
