/*
 * Lets the player choose a country and region and write a city and address, each sent through
 * `save` as a change of its own. The two selects hold no state: they show `stored`, so a choice
 * appears once new stored preferences come down as props. The texts keep a local copy, because
 * saving on every keystroke would send a request per letter. Country and region depend on each
 * other, the region list being read for the stored country.
 */
import { useQuery } from '@tanstack/react-query'
import { MapPin } from 'lucide-react'
import { type ComponentProps, useState } from 'react'
import {
  countriesQuery,
  type LocationOption,
  type PreferenceChange,
  regionsQuery,
  type UserPreferences,
} from '@/account/settings/preferences/preferences'
import { SettingsGroup } from '@/core/parts/settings-card'
import { TextFormRow } from '@/core/parts/text-form-row'
import { useI18n } from '@/core/translation/i18n-provider'
import { FormRow } from '@/kit/form-row'
import { Select } from '@/kit/select'

/**
 * Select value for "no choice". An empty stored code is shown as this value, and both choosers
 * turn it back into null, so it never reaches `save`.
 */
const ALL = '__all__'

interface LocationGroupProps {
  stored: UserPreferences
  save: (change: PreferenceChange) => void
}

export function LocationGroup({ stored, save }: LocationGroupProps) {
  const { t } = useI18n()
  const { countryCode, regionCode } = stored
  const { data: countries = [] } = useQuery(countriesQuery)
  // Without a country this query is disabled, so `regions` stays empty and the region select is
  // disabled too.
  const { data: regions = [] } = useQuery(regionsQuery(countryCode))
  const options = (places: LocationOption[]) => [
    { value: ALL, label: t('common.all') },
    ...places.map(({ code, name }) => ({ value: code, label: name })),
  ]
  // A region is only meaningful within its country, so choosing a country clears the region in the
  // same request. Going from US to FR sends countryCode "FR" with regionCode and regionName null.
  const chooseCountry = (code: string) =>
    save({ countryCode: code === ALL ? null : code, regionCode: null, regionName: null })
  const chooseRegion = (code: string) => {
    if (code === ALL) return save({ regionCode: null, regionName: null })
    // Code and name travel together so that they can't drift apart; a region missing from the list
    // is saved with its code as its name.
    save({ regionCode: code, regionName: regions.find((region) => region.code === code)?.name ?? code })
  }

  return (
    <SettingsGroup framed icon={MapPin} title={t('settings.location')} description={t('settings.locationDescription')}>
      <div className="grid gap-4 md:grid-cols-2">
        <FormRow label={t('settings.locationCountry')} htmlFor="location-country">
          <Select
            id="location-country"
            value={countryCode || ALL}
            options={options(countries)}
            placeholder={countryCode}
            onValueChange={chooseCountry}
            triggerTestId="select-location-country"
          />
        </FormRow>
        <FormRow label={t('settings.locationRegion')} htmlFor="location-region">
          <Select
            id="location-region"
            value={regionCode || ALL}
            options={options(regions)}
            placeholder={regionCode}
            disabled={countryCode === ''}
            onValueChange={chooseRegion}
            triggerTestId="select-location-region"
          />
        </FormRow>
        <StoredText
          id="location-city"
          label={t('settings.locationCity')}
          autoComplete="address-level2"
          stored={stored.city}
          onChange={(city) => save({ city })}
          data-testid="input-location-city"
        />
        <StoredText
          id="location-address"
          label={t('settings.locationAddressLine')}
          autoComplete="street-address"
          stored={stored.addressLine}
          onChange={(addressLine) => save({ addressLine })}
          data-testid="input-location-address"
        />
      </div>
      <p className="text-xs text-muted-foreground">{t('settings.locationHint')}</p>
    </SettingsGroup>
  )
}

interface StoredTextProps extends Omit<ComponentProps<typeof TextFormRow>, 'value' | 'onValueChange' | 'onChange'> {
  stored: string
  /**
   * Receives the trimmed text, or null when the field was left empty.
   */
  onChange: (text: string | null) => void
}

/** A text that is saved when its field is left. What comes in meanwhile doesn't disturb whoever is typing. */
function StoredText({ stored, onChange, ...field }: StoredTextProps) {
  // `stored` is the last value seen from outside, `text` is what the field shows, and `isTyping`
  // is true from focus to blur.
  const [copy, setCopy] = useState({ stored, text: stored, isTyping: false })
  // Setting state during render makes React render again before anything is painted. The copy
  // takes over the new `stored` even while typing; otherwise the condition would stay true and the
  // renders would never end.
  if (copy.stored !== stored) setCopy({ ...copy, stored, text: copy.isTyping ? copy.text : stored })

  const leave = () => {
    setCopy({ ...copy, isTyping: false })
    const text = copy.text.trim()
    // Both sides are trimmed, so leaving "Rome " over a stored "Rome" sends nothing.
    if (text !== stored.trim()) onChange(text === '' ? null : text)
  }
  // The spread comes first so that the props below it win.
  return (
    <TextFormRow
      {...field}
      dir="auto"
      value={copy.text}
      onValueChange={(text) => setCopy((held) => ({ ...held, text }))}
      onFocus={() => setCopy((held) => ({ ...held, isTyping: true }))}
      onBlur={leave}
    />
  )
}
