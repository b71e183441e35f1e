import type { ComponentProps } from 'react'
import { Button } from '@/kit/button'
import { Tooltip } from '@/kit/tooltip'

/** A button whose icon needs a word: a pointer above it and a screen reader get the label. */
export function IconButton({ label, ...props }: ComponentProps<typeof Button> & { label: string }) {
  return (
    <Tooltip label={label}>
      <Button variant="ghost" size="icon" aria-label={label} {...props} />
    </Tooltip>
  )
}
