import type { ComponentProps } from 'react'
import { cn } from '@/kit/cn'
import { useFieldAttributes } from '@/kit/field-context'
import { fieldStyle } from '@/kit/field-style'

export function Input({ className, id, ...props }: ComponentProps<'input'>) {
  return <input id={id} className={cn(fieldStyle, 'h-11', className)} {...useFieldAttributes(id)} {...props} />
}
