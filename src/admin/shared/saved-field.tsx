import type { QueryKey } from '@tanstack/react-query'
import { type ReactNode, useRef, useState } from 'react'
import { savedNotice } from '@/admin/shared/saved-notice'
import { failureText } from '@/core/api/request-failure'
import { type ApiActionOptions, useApiAction } from '@/core/api/use-api-action'
import { NumberFormRow } from '@/core/shared/number-form-row'
import { TextFormRow } from '@/core/shared/text-form-row'
import { isUnclear, type NumberReading } from '@/core/shared/typed-number'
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

/** Sends one text after the other, also once the field is gone: what was left last is what holds. */
function useTurns(save: (text: string) => Promise<unknown>) {
  const last = useRef<Promise<unknown>>(Promise.resolve())
  return (text: string) => {
    const turn = last.current.then(() => save(text))
    last.current = turn.catch(() => undefined)
    return turn
  }
}

/**
 * A setting that is saved by itself when its field is left or Enter is pressed: only a changed one, and no number
 * without digits. Its typed text stays until the page shows what was taken of it; untouched, it follows each read.
 */
export function SavedField(props: SavedFieldProps) {
  const { value, kind = 'text', isWhole, range, mayBeEmpty = false, fault, disabled, save, refreshes, done, failed, lost, ...row } = props
  const [typed, setTyped] = useState<string>()
  /** On its way, or stored while the page still shows the read from before. */
  const [sent, setSent] = useState<string>()
  /** What wasn't taken, and why: the toast goes, the text stays in the field. */
  const [refused, setRefused] = useState<{ text: string; reason: string }>()
  const { language } = useI18n()
  const { lang = language } = usePartLanguage()
  const inTurn = useTurns(save)
  const forget = (text: string) => (held: string | undefined) => (held === text ? undefined : held)
  const saving = useApiAction(
    (text: string) =>
      inTurn(text).catch((error: unknown) => {
        setSent(forget(text))
        setRefused({ text, reason: failureText(error, '') })
        throw error
      }),
    {
      refreshes,
      done: savedNotice(done),
      failed,
      lost,
      takesEveryPress: true,
      refreshed: (_, text) => {
        setSent(forget(text))
        setTyped(forget(text))
      },
    },
  )
  const text = typed ?? value ?? ''
  const isReadable = text.trim() === '' ? mayBeEmpty || kind === 'text' : kind === 'text' || Number.isFinite(Number(text))
  const unreadable = lang === 'ar' ? 'أدخل رقماً' : 'Enter a number'
  const error = isReadable ? fault?.(text) : isUnclear(text) ? undefined : unreadable
  const isStored = typed === value || (kind === 'number' && typed !== '' && Number(typed) === Number(value))
  const isRefused = typed !== undefined && typed === refused?.text && typed !== sent
  // Only the answer was lost.
  if (isRefused && isStored) {
    setRefused(undefined)
    setTyped(undefined)
  }
  const notSaved = [lang === 'ar' ? 'لم يُحفظ' : 'Not saved', refused?.reason].filter(Boolean).join(': ')
  const send = () => {
    if (typed === undefined || typed === sent) return
    if (typed === (sent ?? value)) return setTyped(undefined)
    if (!isReadable || error !== undefined) return
    setSent(typed)
    saving.run(typed)
  }
  const field = {
    value: text,
    disabled: disabled || value === undefined,
    error: typed === undefined ? undefined : (error ?? (isRefused && notSaved)),
    onValueChange: setTyped,
    onBlur: send,
    onKeyDown: (event: { key: string }) => event.key === 'Enter' && send(),
  }
  return kind === 'text' ? <TextFormRow {...row} {...field} /> : <NumberFormRow isWhole={isWhole} range={range} {...row} {...field} />
}
