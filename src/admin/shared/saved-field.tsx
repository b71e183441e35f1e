import type { QueryKey } from '@tanstack/react-query'
import type { ComponentProps, ReactNode } from 'react'
import { type ApiActionOptions, useApiAction } from '@/core/api/use-api-action'
import { NumberFormRow } from '@/core/shared/number-form-row'
import { TextFormRow } from '@/core/shared/text-form-row'
import { useSeededForm } from '@/core/shared/use-seeded-form'
import { useI18n } from '@/core/translation/i18n-provider'
import { usePartLanguage } from '@/kit/part-language'

interface SavedFieldProps {
  id: string
  label: ReactNode
  hint?: ReactNode
  /** As stored; undefined before the first read, when nothing can be typed. */
  value: string | undefined
  kind?: 'text' | 'number'
  mayBeEmpty?: boolean
  disabled?: boolean
  placeholder?: string
  save: (text: string) => Promise<unknown>
  refreshes: readonly QueryKey[]
  done?: ApiActionOptions<string, unknown>['done']
  failed?: ApiActionOptions<string, unknown>['failed']
  'data-testid'?: string
}

/**
 * A setting that is saved by itself when its field is left or Enter is pressed: only a changed one, and no number
 * without digits. Until its own save the typed text stays; untouched, it follows each read.
 */
export function SavedField(props: SavedFieldProps) {
  const { value, kind = 'text', mayBeEmpty = false, disabled, save, refreshes, done, failed, ...row } = props
  const form = useSeededForm(value === undefined ? undefined : { text: value })
  const text = form.values?.text ?? ''
  const { language } = useI18n()
  const { lang = language } = usePartLanguage()
  const isReadable = text.trim() === '' ? mayBeEmpty || kind === 'text' : kind === 'text' || Number.isFinite(Number(text))
  const action = useApiAction(save, { refreshes, done, failed, then: (_, sent) => form.reset({ text: sent }) })
  const send = () => {
    if (form.changes.text === undefined || text === value) return form.reset()
    if (isReadable) action.run(text)
  }
  const field: Omit<ComponentProps<typeof TextFormRow>, 'id' | 'label'> = {
    value: text,
    disabled: disabled || value === undefined,
    error: isReadable || value === undefined ? undefined : lang === 'ar' ? 'أدخل رقماً' : 'Enter a number',
    onValueChange: (typed) => form.change({ text: typed }),
    onBlur: send,
    onKeyDown: (event) => event.key === 'Enter' && send(),
  }
  return kind === 'text' ? <TextFormRow {...row} {...field} /> : <NumberFormRow {...row} {...field} />
}
