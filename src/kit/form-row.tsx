import type { ComponentProps, ReactNode } from 'react'
import { cn } from '@/kit/cn'
import { FieldContext } from '@/kit/field-context'
import { Label } from '@/kit/label'

type FormRowProps = ComponentProps<'div'> & {
  label: ReactNode
  htmlFor: string
  hint?: ReactNode
  error?: ReactNode
  /** Marked with a star: the form can't go on without it. */
  required?: boolean
}

export function FormRow({ label, htmlFor, hint, error, required = false, className, children, ...props }: FormRowProps) {
  const hintId = `${htmlFor}-hint`
  const errorId = `${htmlFor}-error`
  const describedBy = [error && errorId, hint && hintId].filter(Boolean).join(' ') || undefined
  return (
    <FieldContext value={{ controlId: htmlFor, describedBy, invalid: Boolean(error), required }}>
      <div className={cn('flex flex-col gap-2', className)} {...props}>
        <Label htmlFor={htmlFor}>
          {label}
          {required && <RequiredMark />}
        </Label>
        {children}
        {error && (
          <p id={errorId} role="alert" className="text-xs text-destructive-text">
            {error}
          </p>
        )}
        {hint && (
          <p id={hintId} className="text-xs text-muted-foreground">
            {hint}
          </p>
        )}
      </div>
    </FieldContext>
  )
}

/** For the eye: a control says by itself that it is required. */
export const RequiredMark = () => (
  <span className="text-destructive-text" aria-hidden>
    {' *'}
  </span>
)
