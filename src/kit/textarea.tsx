import type { ComponentProps } from 'react'
import { cn } from '@/kit/cn'
import { useFieldAttributes } from '@/kit/field-context'
import { fieldStyle } from '@/kit/field-style'

export function Textarea({ className, id, ...props }: ComponentProps<'textarea'>) {
  return (
    <textarea
      id={id}
      className={cn(fieldStyle, 'block min-h-24 py-2.5', className)}
      {...useFieldAttributes(id)}
      {...props}
    />
  )
}
