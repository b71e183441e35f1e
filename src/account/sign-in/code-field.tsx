import { enteredCode } from '@/account/sign-in/entered-code'
import { useI18n } from '@/core/translation/i18n-provider'
import { FormRow } from '@/kit/form-row'
import { Input } from '@/kit/input'

interface CodeFieldProps {
  id: string
  label: string
  value: string
  onChange: (code: string) => void
  hint?: string
  inputMode?: 'numeric' | 'text'
}

/** A one-time code, without the spaces that people type between its groups. */
export function CodeField({ id, label, value, onChange, hint, inputMode = 'numeric' }: CodeFieldProps) {
  const { t } = useI18n()
  return (
    <FormRow label={label} htmlFor={id} hint={hint}>
      <Input
        id={id}
        value={value}
        onChange={(event) => onChange(enteredCode(event.target.value).replace(/\s/g, ''))}
        placeholder={t('auth.codePlaceholder')}
        inputMode={inputMode}
        autoCapitalize="none"
        autoComplete="one-time-code"
        required
        dir="ltr"
        className="tabular rtl:text-right"
      />
    </FormRow>
  )
}
