/*
 * Creates or changes a badge through one form, chosen by whether a badge is passed in. The form's
 * values feed the fields, the live preview of the disc and the error check; on submit they are
 * checked first, then turned into a request body and sent. A picture is uploaded separately as
 * soon as it is chosen, and its address is written into the form, so the badge itself changes only
 * with the next save. Until that upload has ended, the save button stays disabled.
 */
import { useQuery } from '@tanstack/react-query'
import { Upload } from 'lucide-react'
import { useState } from 'react'
import { badgeCategories } from '@/admin/access-finance/badges/badge-categories'
import { BadgeDisc } from '@/admin/access-finance/badges/badge-disc'
import {
  badgeErrors,
  type BadgeForm,
  badgeForm,
  DEFAULT_COLOUR,
  drawnColour,
  newBadge,
  toBadgePayload,
} from '@/admin/access-finance/badges/badge-form'
import { type TrustBadge, badgeKeys, badgesQuery } from '@/admin/access-finance/badges/badge-records'
import { askOnce } from '@/admin/shared/ask-once'
import { useRecordForm } from '@/admin/shared/use-record-form'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { FileField } from '@/core/files/file-field'
import { readFileAsDataUrl } from '@/core/files/read-file-as-data-url'
import { uploadFile } from '@/core/files/upload-file'
import { NumberFormRow } from '@/core/parts/number-form-row'
import { SearchableSelect } from '@/core/parts/searchable-select'
import { SwitchRow } from '@/core/parts/settings-card'
import { TextFormRow } from '@/core/parts/text-form-row'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { DialogFooter } from '@/kit/dialog'
import { Form } from '@/kit/form'
import { FormRow } from '@/kit/form-row'
import { Input } from '@/kit/input'
import { Textarea } from '@/kit/textarea'
import { toast } from '@/kit/toast-manager'

/**
 * Whether badge is null settles the starting values, the request, the wording of the toast and the
 * label of the save button, so it shouldn't switch while the editor is open.
 */
interface BadgeEditorProps {
  /** Null for a new one. */
  badge: TrustBadge | null
  onClose: () => void
}

/** Everything about one badge. */
export function BadgeEditor({ badge, onClose }: BadgeEditorProps) {
  const { localized } = useI18n()
  // Errors stay hidden until the first attempt to save, so an untouched new form doesn't open full
  // of complaints.
  const [areErrorsShown, showErrors] = useState(false)
  // The last argument turns a record into form values, and a missing record into those of a new
  // badge. The query for all badges is passed beside the badge itself, so the form hook has the
  // list as well as the record that was opened.
  const form = useRecordForm(useQuery(badgesQuery), badge, (record) => (record ? badgeForm(record) : newBadge))
  const { values, change } = form
  // Writes just the iconUrl into the form, so what was typed in other fields during the upload is
  // left alone.
  const upload = useIconUpload((iconUrl) => change({ iconUrl }))
  // Worked out again on each render, so once errors are shown, a message goes away as soon as its
  // field is put right.
  const errors = areErrorsShown ? badgeErrors(values) : {}
  const save = useApiAction(
    async () => {
      // The body comes from form.latest(), which has to be awaited before it is converted, and not
      // from the values this render captured.
      const body = toBadgePayload(await form.latest())
      // A new badge goes out as a POST through askOnce, an existing one as a PUT to its own id.
      // The comparison with null also lets TypeScript accept badge.id in the second branch.
      return badge === null
        ? askOnce('POST', '/api/admin/badges', body)
        : askApi('PUT', apiPath`/api/admin/badges/${badge.id}`, body)
    },
    {
      refreshes: badgeKeys,
      done:
        badge === null
          ? {
              title: localized('Created', 'تم الإنشاء'),
              description: localized('Badge added successfully', 'تمت إضافة الشارة بنجاح'),
            }
          : {
              title: localized('Updated', 'تم التحديث'),
              description: localized('Badge updated successfully', 'تم تحديث الشارة بنجاح'),
            },
      then: onClose,
    },
  )
  // The form's submit event leads here, so pressing Enter in a field passes the same check as
  // pressing the button.
  const submit = () => {
    showErrors(true)
    // Runs the check afresh instead of reading errors: showErrors takes effect with the next
    // render, so on the first attempt errors is still the empty object and an invalid form would
    // be sent.
    if (Object.keys(badgeErrors(values)).length === 0) save.run()
  }
  // Builds the props shared by the text and number rows. For 'level' it gives the id
  // 'badge-level', the current value and error, and a handler that turns a typed 4 into change({
  // level: '4' }). The three switches are excluded because their values are booleans, while this
  // handler passes on text.
  const field = (name: Exclude<keyof BadgeForm, 'grantsP2pPrivileges' | 'showOnProfile' | 'isActive'>) => ({
    id: `badge-${name}`,
    value: values[name],
    error: errors[name],
    onValueChange: (typed: string) => change({ [name]: typed }),
  })
  // Shared by both limit fields as their placeholder, so it is visible only while a field is
  // empty.
  const noLimit = localized('Empty = no badge limit', 'فارغ = بدون تغيير')

  // The preview disc reads the unsaved values, so a new colour, icon name or picture shows before
  // saving. The text field and the colour picker edit the same colour; the picker gets it through
  // drawnColour because a native colour input accepts just a full hex value and would fall back to
  // black on half-typed text. The address field is read-only, as it is filled by the upload.
  // Cancel is disabled during a save, so the dialog isn't closed from there while the request is
  // under way.
  return (
    <Form className="flex flex-col gap-4" onSubmit={submit}>
      <div className="grid gap-4 sm:grid-cols-2">
        <TextFormRow
          label={localized('Name (English)', 'الاسم (إنجليزي)')}
          dir="ltr"
          data-testid="input-badge-name"
          {...field('name')}
        />
        <TextFormRow
          label={localized('Name (Arabic)', 'الاسم (عربي)')}
          dir="rtl"
          data-testid="input-badge-name-ar"
          {...field('nameAr')}
        />
        <FormRow label={localized('Description (English)', 'الوصف (إنجليزي)')} htmlFor="badge-description">
          <Textarea
            id="badge-description"
            rows={2}
            dir="ltr"
            value={values.description}
            onChange={({ target }) => change({ description: target.value })}
            data-testid="input-badge-description"
          />
        </FormRow>
        <FormRow label={localized('Description (Arabic)', 'الوصف (عربي)')} htmlFor="badge-description-ar">
          <Textarea
            id="badge-description-ar"
            rows={2}
            dir="rtl"
            value={values.descriptionAr}
            onChange={({ target }) => change({ descriptionAr: target.value })}
            data-testid="input-badge-description-ar"
          />
        </FormRow>
      </div>
      <fieldset className="flex flex-col gap-4 rounded-lg border p-4">
        <legend className="px-1 text-sm font-medium">{localized('Badge Icon', 'أيقونة الشارة')}</legend>
        <div className="flex items-center gap-3">
          <BadgeDisc color={values.color} iconUrl={values.iconUrl} iconName={values.iconName} />
          <FileField
            accept="image/*"
            onChoose={upload.choose}
            loading={upload.isPending}
            data-testid="button-upload-badge-icon"
            inputTestId="file-badge-icon"
          >
            <Upload aria-hidden />
            {localized('Upload from device', 'رفع من الجهاز')}
          </FileField>
        </div>
        <div className="grid gap-4 sm:grid-cols-2">
          <TextFormRow
            label={`${localized('Fallback Icon Name', 'أيقونة احتياطية')} (Lucide)`}
            placeholder="Award, ShieldCheck, Crown..."
            dir="ltr"
            data-testid="input-badge-icon-name"
            {...field('iconName')}
          />
          <FormRow label={localized('Uploaded Icon URL', 'رابط الأيقونة المرفوعة')} htmlFor="badge-icon-url">
            <Input id="badge-icon-url" dir="ltr" readOnly value={values.iconUrl} data-testid="input-badge-icon-url" />
          </FormRow>
        </div>
      </fieldset>
      <div className="grid gap-4 sm:grid-cols-2">
        <div className="flex items-start gap-2">
          <div className="min-w-0 flex-1">
            <TextFormRow
              label={localized('Color', 'اللون')}
              placeholder={DEFAULT_COLOUR}
              dir="ltr"
              data-testid="input-badge-color"
              {...field('color')}
            />
          </div>
          <input
            type="color"
            aria-label={localized('Choose a color', 'اختر لونًا')}
            value={drawnColour(values.color)}
            onChange={({ target }) => change({ color: target.value })}
            className="mt-7 size-11 shrink-0 cursor-pointer rounded-md border border-input bg-transparent p-1"
          />
        </div>
        <FormRow label={localized('Category', 'الفئة')} htmlFor="badge-category">
          <SearchableSelect
            id="badge-category"
            value={values.category}
            onValueChange={(category) => change({ category })}
            options={badgeCategories.map((category) => ({
              value: category.value,
              label: localized(category.text, category.textAr),
            }))}
            placeholder={localized('Select category', 'اختر الفئة')}
            searchPlaceholder={localized('Type to search category', 'اكتب للبحث عن الفئة')}
            emptyText={localized('No matching category', 'لا توجد فئة مطابقة')}
            triggerTestId="select-badge-category"
            searchInputTestId="input-search-badge-category"
          />
        </FormRow>
      </div>
      <div className="grid grid-cols-3 gap-4">
        <NumberFormRow isWhole label={localized('Level', 'المستوى')} data-testid="input-badge-level" {...field('level')} />
        <NumberFormRow label={localized('Points', 'النقاط')} data-testid="input-badge-points" {...field('points')} />
        <NumberFormRow
          isWhole
          label={localized('Sort Order', 'ترتيب العرض')}
          data-testid="input-badge-sort-order"
          {...field('sortOrder')}
        />
      </div>
      <div className="grid gap-4 sm:grid-cols-2">
        <NumberFormRow
          label={localized('P2P Monthly Limit', 'حد تداول P2P الشهري')}
          placeholder={noLimit}
          data-testid="input-badge-p2p-limit"
          {...field('p2pMonthlyLimit')}
        />
        <NumberFormRow
          label={localized('Challenge Max Amount', 'أقصى مبلغ للتحدي')}
          placeholder={noLimit}
          data-testid="input-badge-challenge-limit"
          {...field('challengeMaxAmount')}
        />
      </div>
      <SwitchRow
        label={localized('Grant P2P Privileges', 'تمنح صلاحيات P2P')}
        checked={values.grantsP2pPrivileges}
        onChange={(grantsP2pPrivileges) => change({ grantsP2pPrivileges })}
        testId="switch-badge-p2p-privileges"
      />
      <SwitchRow
        label={localized('Show on Profile', 'تظهر في البروفايل')}
        checked={values.showOnProfile}
        onChange={(showOnProfile) => change({ showOnProfile })}
        testId="switch-badge-show-profile"
      />
      <SwitchRow
        label={localized('Active', 'نشط')}
        checked={values.isActive}
        onChange={(isActive) => change({ isActive })}
        testId="switch-badge-active"
      />
      <DialogFooter>
        <Button variant="outline" disabled={save.isSending} onClick={onClose}>
          {localized('Cancel', 'إلغاء')}
        </Button>
        {/* Without the picture that is on its way, the badge would be saved with the old one. */}
        <Button type="submit" loading={save.isSending} disabled={upload.isPending} data-testid="button-save-badge">
          {badge ? localized('Update', 'تحديث') : localized('Add', 'إضافة')}
        </Button>
      </DialogFooter>
    </Form>
  )
}

/**
 * Checks and uploads one picture, then gives its address to the caller. It knows nothing of the
 * form, and the outcome is reported through its own toasts, apart from those for saving the badge.
 */
function useIconUpload(onUploaded: (address: string) => void) {
  const { localized } = useI18n()
  // The file is first read completely into a data URL, and the upload starts after that. A failure
  // in either step rejects the action, so onUploaded isn't called and the form keeps its former
  // picture.
  const upload = useApiAction(
    async (file: File) => uploadFile({ name: file.name, type: file.type, data: await readFileAsDataUrl(file) }, 'staff'),
    {
      done: { title: localized('Uploaded', 'تم الرفع'), description: localized('Badge icon uploaded', 'تم رفع أيقونة الشارة') },
      failed: localized('Failed to upload icon', 'فشل رفع الأيقونة'),
      then: ({ url }) => onUploaded(url),
    },
  )
  const choose = (file: File) => {
    // The accept attribute on the file field is a hint that browsers let people get around, so the
    // type is tested again. 'image/png' passes; 'application/pdf' and the empty type of an
    // unrecognised file lead to the toast, and nothing is uploaded.
    if (file.type.startsWith('image/')) return upload.run(file)
    const description = localized('Please choose an image file', 'الرجاء اختيار صورة')
    toast({ variant: 'destructive', title: localized('Invalid file', 'ملف غير صالح'), description })
  }
  // The editor uses isPending both for the spinner on the file button and to hold back saving.
  return { choose, isPending: upload.isSending }
}
