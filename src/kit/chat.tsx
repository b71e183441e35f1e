import type { ComponentProps, ReactNode } from 'react'
import { cn } from '@/kit/cn'
import { WrittenText } from '@/kit/written-text'

const looks = {
  own: 'self-end rounded-ee-none bg-primary/15',
  other: 'self-start rounded-es-none bg-muted',
  system: 'self-start rounded-es-none border border-dashed text-muted-foreground italic',
}

type ChatBubbleProps = ComponentProps<'div'> & {
  from: keyof typeof looks
  author?: ReactNode
  time?: ReactNode
}

/** One message: `ChatText`, an attachment or both inside. */
export function ChatBubble({ from, author, time, className, children, ...props }: ChatBubbleProps) {
  return (
    <div className={cn('flex max-w-[85%] flex-col gap-1.5 rounded-lg px-3 py-2 text-sm', looks[from], className)} {...props}>
      {author && <span className={cn('text-xs font-medium', from !== 'system' && 'text-primary-text')}>{author}</span>}
      {children}
      {time && (
        <span dir="auto" className="tabular self-end text-xs text-muted-foreground not-italic">
          {time}
        </span>
      )}
    </div>
  )
}

export function ChatText({ className, children }: { className?: string; children: string }) {
  return (
    <p dir="auto" className={cn('whitespace-pre-wrap wrap-anywhere', className)}>
      <WrittenText>{children}</WrittenText>
    </p>
  )
}
