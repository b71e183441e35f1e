/*
 * Shows the account's language, currency, location and notification switches, with the sound
 * settings of the device among them. The outer card reads the preferences and mounts the form once
 * there are some. Inside the form one `save` function is shared by the controls and by the
 * location group; each sends only the members it changes. Apart from the language, what they show
 * comes from the stored preferences and not from the control's own state.
 */
import { useQuery } from '@tanstack/react-query'
import { SlidersHorizontal } from 'lucide-react'
import { LocationGroup } from '@/account/settings/preferences/location-group'
import { notificationFields, preferencesQuery, type UserPreferences } from '@/account/settings/preferences/preferences'
import { SoundSettings } from '@/account/settings/preferences/sound-settings'
import { usePreferenceChange } from '@/account/settings/preferences/use-preference-change'
import { formatCurrencyLabel, WORLD_CURRENCIES } from '@/account/settings/preferences/world-currencies'
import { askForNotificationsOnce } from '@/core/native/startup-permissions'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { CardSkeleton, SettingsCard, SettingsGroup, SwitchRow } from '@/core/parts/settings-card'
import { useI18n } from '@/core/translation/i18n-provider'
import { supportedLanguages } from '@/core/translation/supported-languages'
import { FormRow } from '@/kit/form-row'
import { Select } from '@/kit/select'

const languages = [
  { value: 'en', label: 'English', testId: 'option-language-en' },
  { value: 'ar', label: 'العربية', testId: 'option-language-ar' },
]
/**
 * Built once when the module loads, as the labels don't depend on the language. The isolated
 * left-to-right run keeps the parts of a label in order on a right-to-left page.
 */
const currencies = WORLD_CURRENCIES.map((currency) => ({
  value: currency.code,
  label: <bdi dir="ltr">{formatCurrencyLabel(currency)}</bdi>,
}))

export function PreferencesCard() {
  const { t } = useI18n()
  const { data, error, refetch } = useQuery(preferencesQuery)
  // Data is tested before the error, so a failed later read leaves the form in place. The error
  // with its retry appears only when nothing has been read yet.
  return (
    <SettingsCard icon={SlidersHorizontal} title={t('settings.preferences')} description={t('settings.preferencesDescription')}>
      {data !== undefined ? (
        <Preferences stored={data} />
      ) : error === null ? (
        <CardSkeleton rows={5} />
      ) : (
        <QueryErrorState error={error} onRetry={() => void refetch()} />
      )}
    </SettingsCard>
  )
}

/**
 * Mounted only with data, so `stored` is complete and needs no checks for absence.
 */
function Preferences({ stored }: { stored: UserPreferences }) {
  const { t, language, setLanguage } = useI18n()
  const save = usePreferenceChange()
  return (
    <>
      <FormRow label={t('settings.language')} htmlFor="preferred-language">
        <Select
          id="preferred-language"
          value={language}
          options={languages}
          // Another language can be chosen at the top of every page.
          placeholder={supportedLanguages.find(({ code }) => code === language)?.nativeName}
          onValueChange={(chosen) => {
            // The select shows the language of the running app, not a stored one. That is why a
            // choice does two things: it switches the app here and is then sent to the account.
            setLanguage(chosen)
            save({ language: chosen })
          }}
          triggerTestId="select-language"
        />
      </FormRow>
      <FormRow label={t('settings.currency')} htmlFor="preferred-currency">
        <Select
          id="preferred-currency"
          value={stored.currency}
          options={currencies}
          placeholder={stored.currency}
          onValueChange={(currency) => save({ currency })}
          triggerTestId="select-currency"
        />
      </FormRow>
      <LocationGroup stored={stored} save={save} />
      <SoundSettings />
      <SettingsGroup title={t('settings.notifications')}>
        {notificationFields.map((field) => (
          <SwitchRow
            key={field}
            label={t(`settings.${field}`)}
            description={t(`settings.${field}Desc`)}
            checked={stored[field]}
            onChange={(isOn) => {
              // Only switching on asks for permission. The save doesn't wait for the answer, so
              // the preference is sent whatever the device replies.
              if (isOn) askForNotificationsOnce()
              // The computed key sends just this switch: turning off the last one sends notifyP2P
              // false and leaves the others untouched.
              save({ [field]: isOn })
            }}
            testId={`switch-${field.replace(/([a-z])([A-Z])/, '$1-$2').toLowerCase()}`}
          />
        ))}
      </SettingsGroup>
    </>
  )
}
