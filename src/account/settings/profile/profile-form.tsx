/*
 * Edits the user's names and contacts and sends them off as one save. useProfileValues holds the
 * draft next to the stored values it began from; submit checks the draft and passes it to
 * useProfileSave. When the server wants proof first, the save is held and SecurityCheck appears
 * below the form until it is confirmed or dropped. A finished save puts the contacts back behind
 * their masks.
 */
import { type FormEvent, useState } from 'react'
import { ContactField } from '@/account/settings/profile/contact-field'
import {
  type ContactType,
  faultKeys,
  isSameProfile,
  profileErrors,
  type ProfileValues,
  profileValues,
} from '@/account/settings/profile/profile-values'
import { SecurityCheck } from '@/account/settings/profile/security-check'
import { useProfileSave } from '@/account/settings/profile/use-profile-save'
import { TextFormRow } from '@/core/parts/text-form-row'
import type { User } from '@/core/session/user'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'

const names = [
  { field: 'firstName', label: 'settings.firstName', placeholder: 'settings.firstNamePlaceholder', autoComplete: 'given-name' },
  { field: 'lastName', label: 'settings.lastName', placeholder: 'settings.lastNamePlaceholder', autoComplete: 'family-name' },
] as const

/** What was typed stays until the stored values themselves change, however often the user is read. */
function useProfileValues(user: User) {
  const stored = profileValues(user)
  const [form, setForm] = useState({ stored, values: stored, edited: null as ContactType | null })
  const { edited } = form
  // Setting state during render makes React render again at once, before the children. The
  // comparison goes field by field because profileValues builds a new object each time; comparing
  // references would loop without end.
  if (!isSameProfile(form.stored, stored)) setForm({ stored, values: stored, edited: null })

  // With nothing stored there is nothing to mask, so the field is open from the start.
  const isTyped = (type: ContactType) => stored[type] === '' || edited === type
  return {
    // A contact behind its mask is sent as it is stored.
    values: {
      ...form.values,
      email: isTyped('email') ? form.values.email : stored.email,
      phone: isTyped('phone') ? form.values.phone : stored.phone,
    },
    isTyped,
    change: (part: Partial<ProfileValues>) => setForm((held) => ({ ...held, values: { ...held.values, ...part } })),
    // Opening a contact starts its draft afresh from the stored value. As edited names a single
    // type, opening the phone while a stored e-mail is being changed masks the e-mail again and
    // sends its stored value.
    edit: (type: ContactType | null) =>
      setForm((held) => ({
        ...held,
        edited: type,
        values: type === null ? held.values : { ...held.values, [type]: stored[type] },
      })),
  }
}

export function ProfileForm({ user }: { user: User }) {
  const { t, language } = useI18n()
  const { values, isTyped, change, edit } = useProfileValues(user)
  const [isChecked, setChecked] = useState(false)
  const { isSaving, held, drop, save, confirm } = useProfileSave(() => edit(null))
  // Errors stay hidden until a submit fails; from then on they follow each change to the values.
  const errors = isChecked ? profileErrors(values) : {}
  const errorOf = (field: keyof ProfileValues) => {
    const error = errors[field]
    return error && (language === 'en' ? error : t(faultKeys[error]))
  }

  const submit = (event: FormEvent) => {
    event.preventDefault()
    const isRight = Object.keys(profileErrors(values)).length === 0
    setChecked(!isRight)
    if (isRight) save(values)
  }
  const contact = (type: ContactType) => ({
    type,
    value: values[type],
    stored: user[type] ?? '',
    isVerified: user[`${type}Verified`] === true,
    isTyped: isTyped(type),
    onValueChange: (value: string) => change({ [type]: value }),
    onEdit: () => {
      // A held save carries the values as they were sent, without the change about to be typed.
      drop()
      edit(type)
    },
    onCancel: () => edit(null),
  })

  // SecurityCheck has a form of its own and forms cannot nest in HTML, so it stands outside this
  // one. Its key is the round: each new demand for proof mounts it afresh with an empty code.
  return (
    <div className="flex flex-col gap-4">
      <form noValidate onSubmit={submit} className="flex flex-col gap-4">
        <div className="grid gap-4 md:grid-cols-2">
          {names.map(({ field, label, placeholder, autoComplete }) => (
            <TextFormRow
              key={field}
              id={`profile-${field}`}
              label={t(label)}
              placeholder={t(placeholder)}
              autoComplete={autoComplete}
              dir="auto"
              value={values[field]}
              onValueChange={(value) => change({ [field]: value })}
              error={errorOf(field)}
              data-testid={`input-${field.toLowerCase()}`}
            />
          ))}
        </div>
        <ContactField {...contact('email')} error={errorOf('email')} />
        <ContactField {...contact('phone')} />
        <Button type="submit" loading={isSaving} className="sm:self-start" data-testid="button-save-profile">
          {t('common.save')}
        </Button>
      </form>
      {held !== null && (
        <SecurityCheck key={held.round} held={held} user={user} isSaving={isSaving} onConfirm={confirm} onCancel={drop} />
      )}
    </div>
  )
}
