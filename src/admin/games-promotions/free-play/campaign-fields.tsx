import { useQuery } from '@tanstack/react-query'
import { Upload } from 'lucide-react'
import { type Advertisement, type AdvertisementForm, newAdvertisement } from '@/admin/advertisements/advertisement'
import { campaignsQuery, FREE_PLAY, refused } from '@/admin/games-promotions/free-play/free-play-reads'
import { askOnce } from '@/admin/shared/ask-once'
import { useRecordForm } from '@/admin/shared/use-record-form'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { FileField } from '@/core/files/file-field'
import { FileRefused, readFileAsDataUrl } from '@/core/files/read-file-as-data-url'
import { recordOf, textOf } from '@/core/records/read-values'
import { capitalised } from '@/core/helpers/capitalised'
import { NumberFormRow } from '@/core/parts/number-form-row'
import { SwitchRow } from '@/core/parts/settings-card'
import { TextFormRow } from '@/core/parts/text-form-row'
import { Button } from '@/kit/button'
import { DialogFooter } from '@/kit/dialog'
import { Form } from '@/kit/form'
import { FormRow } from '@/kit/form-row'
import { Select } from '@/kit/select'
import { Textarea } from '@/kit/textarea'

/** An emptied number is none. */
const wholeOrNull = (text: string): number | null => (text === '' ? null : Number.parseInt(text, 10))

async function uploadAsset(file: File): Promise<string> {
  const content = await readFileAsDataUrl(file)
  const data = content.slice(content.indexOf(',') + 1)
  const answer = await askApi('POST', `${FREE_PLAY}/ads/upload-asset`, { data, mimeType: file.type, fileName: file.name })
  return textOf(recordOf(answer).assetUrl)
}

interface CampaignFieldsProps {
  /** Null for a new one. */
  campaign: Advertisement | null
  windowDays: number
  onClose: () => void
}

/** One campaign, with an upload of its own. */
export function CampaignFields({ campaign, windowDays, onClose }: CampaignFieldsProps) {
  const form = useRecordForm(useQuery(campaignsQuery(windowDays)), campaign, (record) => record?.form ?? newAdvertisement)
  const { values, change } = form
  const upload = useApiAction(uploadAsset, {
    done: 'Asset uploaded',
    failed: (error) =>
      error instanceof FileRefused
        ? { title: 'Asset upload failed', description: 'Failed to read file' }
        : refused('Asset upload failed')(error),
    then: (assetUrl) => change({ assetUrl }),
  })
  const saving = useApiAction(
    async () => {
      const latest = await form.latest()
      const body = { ...latest, displayDuration: wholeOrNull(latest.displayDuration), sortOrder: wholeOrNull(latest.sortOrder) }
      return campaign
        ? askApi('PATCH', apiPath`/api/admin/free-play/ads/campaigns/${campaign.id}`, body)
        : askOnce('POST', `${FREE_PLAY}/ads/campaigns`, body)
    },
    {
      refreshes: [[`${FREE_PLAY}/ads/campaigns`], [`${FREE_PLAY}/ads/analytics`]],
      done: campaign ? 'Ad campaign updated' : 'Ad campaign created',
      failed: refused(campaign ? 'Failed to update campaign' : 'Failed to create campaign'),
      then: onClose,
    },
  )
  const field = (name: Exclude<keyof AdvertisementForm, 'isActive'>, label: string) => ({
    id: `campaign-${name}`,
    label,
    value: values[name],
    onValueChange: (text: string) => change({ [name]: text }),
  })
  return (
    <Form className="flex flex-col gap-4" onSubmit={() => saving.run()}>
      <div className="grid gap-4 sm:grid-cols-2">
        <TextFormRow {...field('title', 'Title (EN)')} />
        <TextFormRow {...field('titleAr', 'Title (AR)')} dir="rtl" />
        <FormRow label="Type" htmlFor="campaign-type">
          <Select
            id="campaign-type"
            value={values.type}
            placeholder="Select type"
            onValueChange={(type) => change({ type })}
            options={['image', 'video', 'link', 'embed'].map((value) => ({
              value,
              label: capitalised(value),
            }))}
          />
        </FormRow>
        <TextFormRow {...field('targetUrl', 'Target URL')} inputMode="url" />
      </div>
      <div className="flex items-end gap-2">
        <div className="min-w-0 flex-1">
          <TextFormRow {...field('assetUrl', 'Asset URL')} inputMode="url" />
        </div>
        <FileField accept="image/*,video/*" loading={upload.isSending} onChoose={upload.run} inputTestId="input-campaign-asset">
          <Upload aria-hidden />
          {upload.isSending ? 'Uploading...' : 'Upload'}
        </FileField>
      </div>
      <FormRow label="Embed Code" htmlFor="campaign-embed">
        <Textarea
          id="campaign-embed"
          rows={4}
          dir="ltr"
          spellCheck={false}
          value={values.embedCode}
          onChange={({ target }) => change({ embedCode: target.value })}
        />
      </FormRow>
      <div className="grid gap-4 sm:grid-cols-2">
        <NumberFormRow {...field('displayDuration', 'Display Duration (ms)')} isWhole />
        <NumberFormRow {...field('sortOrder', 'Sort Order')} isWhole />
      </div>
      <fieldset>
        <legend className="text-sm font-medium">Status</legend>
        <SwitchRow label="Active" checked={values.isActive} onChange={(isActive) => change({ isActive })} />
      </fieldset>
      <DialogFooter>
        <Button type="button" variant="outline" disabled={saving.isSending} onClick={onClose}>
          Cancel
        </Button>
        <Button type="submit" loading={saving.isSending} disabled={upload.isSending} data-testid="button-save-campaign">
          {campaign ? 'Save Changes' : 'Create Campaign'}
        </Button>
      </DialogFooter>
    </Form>
  )
}
