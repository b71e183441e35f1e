/*
 * Renders one contact of the profile, an e-mail address or a phone number, in one of two states.
 * At first the stored value stands masked beside a button that asks for a change; once it is
 * typed, a text input takes its place. The component keeps no state of its own: the parent chooses
 * the state through isTyped and hears of edits through the callbacks.
 */
import { BadgeCheck } from 'lucide-react'
import { type ContactType, maskEmail, maskPhone } from '@/account/settings/profile/profile-values'
import { latinDigits } from '@/core/helpers/latin-digits'
import { TextFormRow } from '@/core/parts/text-form-row'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'

/**
 * What differs between the two types. The input part is spread into TextFormRow as it is, so its
 * keys must be props of that row.
 */
const looks = {
  email: { label: 'auth.email', mask: maskEmail, input: { type: 'email', autoComplete: 'email', placeholder: 'name@example.com' } },
  phone: { label: 'auth.phone', mask: maskPhone, input: { type: 'tel', autoComplete: 'tel', placeholder: '+1234567890' } },
} as const

interface ContactFieldProps {
  type: ContactType
  value: string
  /**
   * Empty when no contact is on record; then neither the badge nor the cancel button shows.
   */
  stored: string
  isVerified: boolean
  /** Whether it is being typed; a stored contact is masked until then. */
  isTyped: boolean
  error?: string
  onValueChange: (value: string) => void
  onEdit: () => void
  onCancel: () => void
}

export function ContactField({ type, value, stored, isVerified, isTyped, error, ...actions }: ContactFieldProps) {
  const { t } = useI18n()
  const { label, mask, input } = looks[type]
  const heading = (
    <span className="flex items-center gap-2">
      {t(label)}
      {stored !== '' && <VerifiedBadge isVerified={isVerified} />}
    </span>
  )
  // The mask gets stored, not value, so a draft left behind by a cancelled edit does not show
  // here.
  if (!isTyped) {
    return (
      <div className="flex flex-col gap-2">
        <div className="text-sm font-medium">{heading}</div>
        <div className="flex flex-wrap items-center gap-2">
          <div
            className="flex h-11 min-w-0 flex-auto items-center rounded-md border bg-muted px-3 text-muted-foreground"
            data-testid={`masked-${type}-display`}
          >
            <bdi dir="ltr" className="truncate">
              {mask(stored)}
            </bdi>
          </div>
          <Button variant="outline" onClick={actions.onEdit} data-testid={`button-change-${type}`}>
            {t('common.change')}
          </Button>
        </div>
      </div>
    )
  }
  // Cancel needs a stored contact, as without one there is no masked state to go back to. Phone
  // input passes through latinDigits before the parent sees it, so the draft holds the converted
  // text.
  return (
    <div className="flex flex-col items-start gap-1">
      <TextFormRow
        id={`profile-${type}`}
        label={heading}
        value={value}
        onValueChange={(typed) => actions.onValueChange(type === 'phone' ? latinDigits(typed) : typed)}
        error={error}
        dir="ltr"
        className="rtl:text-right"
        {...input}
        data-testid={`input-${type}`}
      />
      {stored !== '' && (
        <Button variant="ghost" size="sm" onClick={actions.onCancel} data-testid={`button-cancel-change-${type}`}>
          {t('common.cancel')}
        </Button>
      )}
    </div>
  )
}

function VerifiedBadge({ isVerified }: { isVerified: boolean }) {
  const { t } = useI18n()
  return isVerified ? (
    <Badge variant="success">
      <BadgeCheck aria-hidden /> {t('settings.verified')}
    </Badge>
  ) : (
    <Badge variant="warning">{t('settings.unverified')}</Badge>
  )
}
