import type { ComponentProps, ReactNode } from 'react'
import { cn } from '@/kit/cn'

export function Card({ className, ...props }: ComponentProps<'div'>) {
  return (
    <div
      className={cn('flex min-w-0 flex-col gap-4 rounded-lg border bg-card py-4 text-card-foreground sm:py-5', className)}
      {...props}
    />
  )
}

export function CardHeader({ className, ...props }: ComponentProps<'div'>) {
  return <div className={cn('flex flex-col gap-1 px-4 sm:px-5', className)} {...props} />
}

export function CardTitle({ className, ...props }: ComponentProps<'h2'>) {
  return <h2 className={cn('text-base font-semibold', className)} {...props} />
}

export function CardDescription({ className, ...props }: ComponentProps<'p'>) {
  return <p className={cn('text-sm text-muted-foreground', className)} {...props} />
}

export function CardContent({ className, ...props }: ComponentProps<'div'>) {
  return <div className={cn('px-4 sm:px-5', className)} {...props} />
}

export function CardFooter({ className, ...props }: ComponentProps<'div'>) {
  return <div className={cn('flex items-center gap-2 px-4 sm:px-5', className)} {...props} />
}

interface TitledCardProps {
  title: ReactNode
  description?: ReactNode
  /** The classes that lay out what the card holds. */
  layout?: string
  children: ReactNode
}

/** A card with a heading of its own. */
export function TitledCard({ title, description, layout = 'flex flex-col gap-4', children }: TitledCardProps) {
  return (
    <Card>
      <CardHeader>
        <CardTitle>{title}</CardTitle>
        {description && <CardDescription>{description}</CardDescription>}
      </CardHeader>
      <CardContent className={layout}>{children}</CardContent>
    </Card>
  )
}
