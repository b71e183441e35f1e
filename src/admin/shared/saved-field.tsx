import type { QueryKey } from '@tanstack/react-query'
import { type FocusEvent, type ReactNode, useEffect, useState } from 'react'
import { savedNotice } from '@/admin/shared/saved-notice'
import { failureText } from '@/core/api/request-failure'
import { type ApiActionOptions, useApiAction } from '@/core/actions/use-api-action'
import { askBeforeUnload } from '@/core/links/leave-question'
import { NumberFormRow } from '@/core/parts/number-form-row'
import { TextFormRow } from '@/core/parts/text-form-row'
import { isUnclear, type NumberReading } from '@/core/helpers/typed-number'
import { useI18n } from '@/core/translation/i18n-provider'
import { usePartLanguage } from '@/kit/part-language'

interface SavedFieldProps {
  id: string
  label: ReactNode
  hint?: ReactNode
  /** As stored; undefined before the first read, when nothing can be typed. */
  value: string | undefined
  kind?: 'text' | 'number'
  isWhole?: boolean
  range?: NumberReading['range']
  mayBeEmpty?: boolean
  /** What is wrong with a text that can be read: it stays in the field and goes nowhere. */
  fault?: (text: string) => string | undefined
  disabled?: boolean
  placeholder?: string
  save: (text: string) => Promise<unknown>
  refreshes: readonly QueryKey[]
  done?: ApiActionOptions<string, unknown>['done']
  failed?: ApiActionOptions<string, unknown>['failed']
  lost?: string
  'data-testid'?: string
}

/**
 * A setting that is saved when its field is left or Enter is pressed, if its text has changed and can be read. The typed
 * text stays in the field until the setting has been read again; a field that nobody has touched follows each read.
 */
export function SavedField(props: SavedFieldProps) {
  const { value, kind = 'text', isWhole, range, mayBeEmpty = false, fault, disabled, save, refreshes, done, failed, lost, ...row } = props
  const [typed, setTyped] = useState<string>()
  /** The text that the server refused, and why: it stays in the field with the reason below it. */
  const [refused, setRefused] = useState<{ text: string; reason: string }>()
  const { language } = useI18n()
  const { lang = language } = usePartLanguage()
  const { run, pendingInput: sent } = useApiAction(save, {
    refreshes,
    done: savedNotice(done),
    failed,
    lost,
    onFailure: (error, text) => setRefused({ text, reason: failureText(error, '') }),
    refreshed: (_, text) => setTyped((held) => (held === text ? undefined : held)),
  })
  const text = typed ?? value ?? ''
  const isReadable = text.trim() === '' ? mayBeEmpty || kind === 'text' : kind === 'text' || Number.isFinite(Number(text))
  const unreadable = lang === 'ar' ? 'أدخل رقماً' : 'Enter a number'
  const error = isReadable ? fault?.(text) : isUnclear(text) ? undefined : unreadable
  const isStored = typed === value || (kind === 'number' && typed !== '' && Number(typed) === Number(value))
  const isRefused = typed !== undefined && typed === refused?.text
  // The save had arrived, and only its answer was lost.
  if (isRefused && isStored) {
    setRefused(undefined)
    setTyped(undefined)
  }
  const isUnsaved = typed !== undefined && !isStored
  useEffect(() => {
    if (!isUnsaved) return undefined
    // A function of its own for each field.
    const ask = (event: BeforeUnloadEvent) => askBeforeUnload(event)
    addEventListener('beforeunload', ask)
    return () => removeEventListener('beforeunload', ask)
  }, [isUnsaved])
  const notSaved = [lang === 'ar' ? 'لم يُحفظ' : 'Not saved', refused?.reason].filter(Boolean).join(': ')
  const send = () => {
    if (typed === undefined || typed === sent) return
    if (typed === (sent ?? value)) return setTyped(undefined)
    if (!isReadable || error !== undefined) return
    setRefused(undefined)
    run(typed)
  }
  const field = {
    value: text,
    disabled: disabled || value === undefined,
    error: typed === undefined ? undefined : (error ?? (isRefused && notSaved)),
    onValueChange: setTyped,
    // A look into another tab leaves the page, and not the field: half a rate isn't saved.
    onBlur: ({ currentTarget }: FocusEvent) => currentTarget !== document.activeElement && send(),
    onKeyDown: ({ key }: { key: string }) => {
      if (key === 'Enter') send()
      if (key === 'Escape') setTyped(undefined)
    },
  }
  return kind === 'text' ? <TextFormRow {...row} {...field} /> : <NumberFormRow isWhole={isWhole} range={range} {...row} {...field} />
}
