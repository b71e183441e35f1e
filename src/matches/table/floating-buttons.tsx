import { MessageCircle } from 'lucide-react'
import type { ReactNode } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { CountBadge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'

interface FloatingButtonProps {
  title: string
  name: string
  disabled?: boolean
  onClick: () => void
  className?: string
  testId: string
  children: ReactNode
}

/** Lies over the table on narrow screens, within a thumb's reach. */
export function FloatingButton({ title, name, className, testId, children, ...props }: FloatingButtonProps) {
  return (
    <Button size="icon" title={title} className={cn('size-12 rounded-full shadow-lg shadow-black/30', className)} data-testid={testId} {...props}>
      <span className="sr-only">{name}</span>
      {children}
    </Button>
  )
}

type ChatButtonProps = Pick<FloatingButtonProps, 'onClick' | 'className' | 'testId'> & { lineCount: number }

export function ChatButton({ lineCount, className, ...props }: ChatButtonProps) {
  const { localized } = useI18n()
  return (
    <FloatingButton
      title={localized('Live Chat', 'الدردشة المباشرة')}
      name={localized('Chat', 'الدردشة')}
      // It may cover a clock, which shows through while there is nothing to read.
      className={cn(lineCount === 0 && 'opacity-50', className)}
      {...props}
    >
      <MessageCircle aria-hidden />
      <CountBadge count={lineCount} className="absolute -end-1 -top-1" />
    </FloatingButton>
  )
}
