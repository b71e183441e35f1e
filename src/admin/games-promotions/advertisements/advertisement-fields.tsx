import { useQuery } from '@tanstack/react-query'
import { type Advertisement, type AdvertisementForm, newAdvertisement } from '@/admin/advertisements/advertisement'
import {
  advertisementError,
  advertisementKeys,
  ADVERTISEMENTS,
  advertisementsQuery,
  advertisementTypes,
} from '@/admin/games-promotions/advertisements/advertisement-records'
import { askOnce } from '@/admin/shared/ask-once'
import { useRecordForm } from '@/admin/shared/use-record-form'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { NumberFormRow } from '@/core/parts/number-form-row'
import { SwitchRow } from '@/core/parts/settings-card'
import { TextFormRow } from '@/core/parts/text-form-row'
import { Button } from '@/kit/button'
import { Form } from '@/kit/form'
import { FormRow } from '@/kit/form-row'
import { Select } from '@/kit/select'
import { Textarea } from '@/kit/textarea'

export function AdvertisementFields({ advertisement, onClose }: { advertisement: Advertisement | null; onClose: () => void }) {
  const form = useRecordForm(useQuery(advertisementsQuery), advertisement, (record) => record?.form ?? newAdvertisement)
  const { values, change } = form
  const saving = useApiAction(
    async () => {
      const latest = await form.latest()
      const body = { ...latest, displayDuration: Number(latest.displayDuration), sortOrder: Number(latest.sortOrder) }
      return advertisement
        ? askApi('PATCH', apiPath`/api/admin/advertisements/${advertisement.id}`, body, { asBearer: true })
        : askOnce('POST', ADVERTISEMENTS, body, { asBearer: true })
    },
    {
      refreshes: advertisementKeys,
      done: advertisement ? 'Advertisement updated successfully' : 'Advertisement created successfully',
      failed: {
        title: advertisement ? 'Failed to update advertisement' : 'Failed to create advertisement',
      },
      then: onClose,
    },
  )
  const field = (name: Exclude<keyof AdvertisementForm, 'isActive'>, label: string, testId: string) => ({
    id: `ad-${name}`,
    label,
    value: values[name],
    onValueChange: (text: string) => change({ [name]: text }),
    'data-testid': testId,
  })
  const { type } = values
  return (
    <Form
      className="flex flex-col gap-4"
      onSubmit={() => {
        const error = advertisementError(values)
        if (error === undefined) saving.run()
        else saving.refuse('', error)
      }}
    >
      <div className="grid gap-4 sm:grid-cols-2">
        <TextFormRow {...field('title', 'Title (English)', 'input-ad-title')} placeholder="Advertisement title" />
        <TextFormRow {...field('titleAr', 'Title (Arabic)', 'input-ad-title-ar')} dir="rtl" placeholder="عنوان الإعلان" />
      </div>
      <FormRow label="Type" htmlFor="ad-type">
        <Select
          id="ad-type"
          value={type}
          onValueChange={(next) => change({ type: next })}
          options={Object.entries(advertisementTypes).map(([value, { label }]) => ({ value, label }))}
          triggerTestId="select-ad-type"
        />
      </FormRow>
      {(type === 'image' || type === 'video') && (
        <TextFormRow
          {...field('assetUrl', 'Asset URL', 'input-ad-asset-url')}
          inputMode="url"
          placeholder="https://example.com/banner.jpg"
        />
      )}
      {(type === 'image' || type === 'link') && (
        <TextFormRow
          {...field('targetUrl', 'Target URL (click destination)', 'input-ad-target-url')}
          inputMode="url"
          placeholder="https://example.com"
        />
      )}
      {type === 'embed' && (
        <FormRow label="Embed Code (HTML)" htmlFor="ad-embed">
          <Textarea
            id="ad-embed"
            rows={4}
            dir="ltr"
            spellCheck={false}
            placeholder="<iframe src='...'></iframe>"
            value={values.embedCode}
            onChange={({ target }) => change({ embedCode: target.value })}
            data-testid="input-ad-embed-code"
          />
        </FormRow>
      )}
      <div className="grid gap-4 sm:grid-cols-2">
        <NumberFormRow {...field('displayDuration', 'Display Duration (ms)', 'input-ad-duration')} isWhole />
        <NumberFormRow {...field('sortOrder', 'Sort Order', 'input-ad-sort-order')} isWhole />
      </div>
      <SwitchRow
        label="Active"
        checked={values.isActive}
        onChange={(isActive) => change({ isActive })}
        testId="switch-ad-active"
      />
      <Button type="submit" className="w-full" loading={saving.isSending} data-testid="button-save-advertisement">
        {advertisement ? 'Update Advertisement' : 'Create Advertisement'}
      </Button>
    </Form>
  )
}
