/*
 * A text row set up for one-time codes, which cleans what is typed before the form sees it.
 */
import { enteredCode } from '@/account/sign-in/entered-code'
import { TextFormRow } from '@/core/parts/text-form-row'
import { useI18n } from '@/core/translation/i18n-provider'

interface CodeFieldProps {
  id: string
  label: string
  value: string
  /**
   * Gets the code out of a pasted message first and loses its spaces after that, because
   * enteredCode needs them to tell words apart: "473 334" arrives as "473334".
   */
  onChange: (code: string) => void
  hint?: string
  inputMode?: 'numeric' | 'text'
}

/** A one-time code, without the spaces that people type between its groups. */
export function CodeField({ onChange, inputMode = 'numeric', ...field }: CodeFieldProps) {
  const { t } = useI18n()
  return (
    <TextFormRow
      {...field}
      onValueChange={(typed) => onChange(enteredCode(typed).replace(/\s/g, ''))}
      placeholder={t('auth.codePlaceholder')}
      inputMode={inputMode}
      autoCapitalize="none"
      autoComplete="one-time-code"
      required
      dir="ltr"
      className="tabular rtl:text-right"
    />
  )
}
