import { createContext, use } from 'react'

type Field = { controlId: string; describedBy?: string; invalid: boolean; required: boolean }

export const FieldContext = createContext<Field | null>(null)

/** The hint and the error of the surrounding form row, for the one control that the row labels. */
export function useFieldAttributes(controlId: string | undefined) {
  const field = use(FieldContext)
  if (!field || field.controlId !== controlId) return {}
  return {
    'aria-describedby': field.describedBy,
    'aria-invalid': field.invalid || undefined,
    'aria-required': field.required || undefined,
  }
}
