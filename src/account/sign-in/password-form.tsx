import type { ComponentProps, FormEvent } from 'react'
import { type PasswordEntry, type PasswordMethod, PHONE_PATTERN, typedIdentifier } from '@/account/sign-in/password-methods'
import { TextFormRow } from '@/core/parts/text-form-row'
import type { TranslationKey } from '@/core/translation/english'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import type { Input } from '@/kit/input'

interface MethodFields {
  label: TranslationKey
  placeholder: TranslationKey | null
  identifier: ComponentProps<typeof Input> & { id: string; 'data-testid': string }
  password: { id: string; 'data-testid': string }
  submitTestId: string
}

const fields: Record<PasswordMethod, MethodFields> = {
  account: {
    label: 'auth.accountId',
    placeholder: 'auth.enterAccountId',
    identifier: {
      id: 'accountId',
      'data-testid': 'input-account-id',
      autoComplete: 'username',
      autoCapitalize: 'none',
      spellCheck: false,
    },
    password: { id: 'accountPassword', 'data-testid': 'input-account-password' },
    submitTestId: 'button-account-login',
  },
  phone: {
    label: 'auth.phoneNumber',
    placeholder: null,
    identifier: {
      id: 'phone',
      'data-testid': 'input-phone',
      type: 'tel',
      autoComplete: 'tel',
      placeholder: '+1234567890',
      pattern: PHONE_PATTERN,
    },
    password: { id: 'phonePassword', 'data-testid': 'input-phone-password' },
    submitTestId: 'button-phone-login',
  },
  email: {
    label: 'auth.usernameEmail',
    placeholder: 'auth.enterUsernameEmail',
    // A plain text field: the browser's own e-mail field trims and checks what is typed.
    identifier: {
      id: 'username',
      'data-testid': 'input-username',
      inputMode: 'email',
      autoComplete: 'email',
      autoCapitalize: 'none',
      spellCheck: false,
    },
    password: { id: 'emailPassword', 'data-testid': 'input-email-password' },
    submitTestId: 'button-email-login',
  },
}

interface PasswordFormProps {
  method: PasswordMethod
  entry: PasswordEntry
  onChange: (entry: PasswordEntry) => void
  onSubmit: () => void
  busy: boolean
}

export function PasswordForm({ method, entry, onChange, onSubmit, busy }: PasswordFormProps) {
  const { t } = useI18n()
  const { label, placeholder, identifier, password, submitTestId } = fields[method]

  const submit = (event: FormEvent) => {
    event.preventDefault()
    onSubmit()
  }

  return (
    <form onSubmit={submit} className="flex flex-col gap-4">
      <TextFormRow
        {...identifier}
        label={t(label)}
        value={entry.identifier}
        onValueChange={(typed) => onChange({ ...entry, identifier: typedIdentifier(method, typed) })}
        placeholder={placeholder === null ? identifier.placeholder : t(placeholder)}
        title={method === 'phone' ? t('auth.phoneInvalidFormat') : undefined}
        required
        dir="ltr"
        className="rtl:text-right"
      />
      <TextFormRow
        {...password}
        label={t('auth.password')}
        type="password"
        value={entry.password}
        onValueChange={(typed) => onChange({ ...entry, password: typed })}
        placeholder={t('auth.enterPassword')}
        autoComplete="current-password"
        required
      />
      <Button type="submit" size="lg" loading={busy} className="mt-1 w-full" data-testid={submitTestId}>
        {t('auth.signIn')}
      </Button>
      {method !== 'account' && <p className="text-center text-xs text-balance text-muted-foreground">{t('auth.newHere')}</p>}
    </form>
  )
}
