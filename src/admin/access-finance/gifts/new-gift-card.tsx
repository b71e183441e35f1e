import { Upload } from 'lucide-react'
import {
  GIFT_ANIMATION_TYPES,
  GIFT_CATEGORIES,
  type GiftForm,
  giftBody,
  giftProblem,
  newGift,
  plainText,
  toSafeIconPath,
} from '@/admin/access-finance/gifts/gift-form'
import { askOnce } from '@/admin/shared/ask-once'
import { failureText } from '@/core/api/request-failure'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { FileField } from '@/core/files/file-field'
import { FileRefused, readFileAsDataUrl } from '@/core/files/read-file-as-data-url'
import { giftsQuery } from '@/core/gifts/gift-reads'
import { recordOf, textOf } from '@/core/records/read-values'
import { forgetStaffDraft, useStaffDraft } from '@/core/actions/drafts'
import { NumberFormRow } from '@/core/parts/number-form-row'
import { TextFormRow } from '@/core/parts/text-form-row'
import { Button } from '@/kit/button'
import { TitledCard } from '@/kit/card'
import { FormRow } from '@/kit/form-row'
import { Select } from '@/kit/select'
import { toast } from '@/kit/toast-manager'

const refuse = (description: string) => toast({ variant: 'destructive', title: 'Error', description })
const failed = (error: unknown) => ({
  title: 'Error',
  description: plainText(failureText(error, error instanceof FileRefused ? 'Failed to read file' : 'Unexpected error')),
})

const options = (values: readonly string[]) => values.map((value) => ({ value, label: value }))

async function uploadGiftIcon(file: File): Promise<string> {
  const content = await readFileAsDataUrl(file)
  const data = content.slice(content.indexOf(',') + 1)
  const answer = await askApi('POST', '/api/admin/gifts/upload-icon', { data, mimeType: file.type, fileName: file.name })
  const iconUrl = textOf(recordOf(answer).iconUrl)
  if (iconUrl === '') throw new Error('The icon has no address.')
  return iconUrl
}

/** A gift for the catalogue, with its picture and its price. */
export function NewGiftCard() {
  const [form, setForm] = useStaffDraft('new gift', newGift)
  const change = (part: Partial<GiftForm>) => setForm((held) => ({ ...held, ...part }))
  const upload = useApiAction(uploadGiftIcon, {
    done: { title: 'Success', description: 'Gift icon uploaded successfully' },
    failed,
    then: (iconUrl) => change({ iconUrl }),
  })
  const create = async (gift: GiftForm) => {
    await askOnce('POST', '/api/admin/gifts', giftBody(gift))
    forgetStaffDraft('new gift')
  }
  const creation = useApiAction(create, {
    refreshes: [['/api/admin/gifts'], giftsQuery.queryKey],
    done: { title: 'Success', description: 'Gift created successfully' },
    failed,
  })
  const save = () => {
    const problem = giftProblem(form)
    if (problem === null) creation.run(form)
    else creation.refuse(problem, 'Error')
  }
  const preview = toSafeIconPath(form.iconUrl)
  return (
    <TitledCard title="Add New Gift" description="Upload icon from your local device, set project-currency price, then save.">
      <div className="grid gap-4 sm:grid-cols-2 xl:grid-cols-3">
        <TextFormRow
          id="gift-name"
          label="Gift Name (EN)"
          placeholder="Rose"
          value={form.name}
          onValueChange={(name) => change({ name })}
        />
        <TextFormRow
          id="gift-name-ar"
          label="Gift Name (AR)"
          placeholder="وردة"
          dir="rtl"
          value={form.nameAr}
          onValueChange={(nameAr) => change({ nameAr })}
        />
        <NumberFormRow
          id="gift-price"
          label="Price (Project Currency)"
          value={form.price}
          onValueChange={(price) => change({ price })}
        />
        <NumberFormRow
          id="gift-coin-value"
          label="Coin Value"
          value={form.coinValue}
          onValueChange={(coinValue) => change({ coinValue })}
        />
        <FormRow label="Category" htmlFor="gift-category">
          <Select
            id="gift-category"
            placeholder="Select category"
            value={form.category}
            onValueChange={(category) => change({ category })}
            options={options(GIFT_CATEGORIES)}
          />
        </FormRow>
        <FormRow label="Animation" htmlFor="gift-animation">
          <Select
            id="gift-animation"
            placeholder="Select animation"
            value={form.animationType}
            onValueChange={(animationType) => change({ animationType })}
            options={options(GIFT_ANIMATION_TYPES)}
          />
        </FormRow>
      </div>
      <div className="flex flex-col gap-2">
        <span className="text-sm font-medium">Gift Icon Image</span>
        <div className="flex flex-wrap items-center gap-3">
          <FileField
            accept="image/*"
            loading={upload.isSending}
            onChoose={(file) => (file.type.startsWith('image/') ? upload.run(file) : refuse('Please choose an image file'))}
            inputTestId="input-gift-icon"
          >
            <Upload aria-hidden />
            {upload.isSending ? 'Uploading...' : 'Upload'}
          </FileField>
          <div className="min-w-48 flex-1 [&_label]:sr-only">
            <TextFormRow
              id="gift-icon-url"
              label="Uploaded icon URL"
              placeholder="Uploaded icon URL"
              value={form.iconUrl}
              onValueChange={(iconUrl) => change({ iconUrl })}
            />
          </div>
          {preview && (
            <span className="flex items-center gap-2 text-sm text-muted-foreground">
              <img src={preview} alt="Gift icon preview" className="size-11 rounded-md bg-muted object-contain" />
              Icon preview
            </span>
          )}
        </div>
      </div>
      <Button className="self-end max-sm:w-full" loading={creation.isSending} disabled={upload.isSending} onClick={save}>
        {creation.isSending ? 'Saving...' : 'Save Gift'}
      </Button>
    </TitledCard>
  )
}
