/*
 * Lists the languages in a table and lets staff add, edit and delete them through two dialogs. One
 * query feeds both the table and the form, and saving or deleting names its key as the one to
 * refresh, so the table follows the server instead of being patched by hand. Which dialog is open
 * lives in two state values of the page: the row buttons set them, and closing puts them back to
 * null. The form decides between creating and updating by whether it was handed a language.
 */
import { queryOptions, useQuery } from '@tanstack/react-query'
import { Languages, Plus } from 'lucide-react'
import { useState } from 'react'
import { EditAndDelete } from '@/admin/shared/edit-and-delete'
import { RecordDialog } from '@/admin/shared/record-dialog'
import { useRecordForm, withoutId } from '@/admin/shared/use-record-form'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { isRecord, readList, readText, textOf } from '@/core/records/read-values'
import { ConfirmDialog } from '@/core/parts/confirm-dialog'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { SwitchRow } from '@/core/parts/settings-card'
import { TextFormRow } from '@/core/parts/text-form-row'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { type Column, DataTable } from '@/kit/data-table'
import { DialogFooter } from '@/kit/dialog'
import { Form } from '@/kit/form'
import { FormRow } from '@/kit/form-row'
import { Page, PageHeader, Section } from '@/kit/page'
import { Select } from '@/kit/select'
import { EmptyPanel } from '@/kit/states'

/**
 * Serves as the query key, the address for creating and the key refreshed after a change. The
 * three must stay equal, or the table would keep showing old rows after a save.
 */
const LANGUAGES = '/api/admin/languages'

/**
 * The starting values of the add form, and also the source of the Language type. TypeScript widens
 * direction to string here, which is why the select below can pass its value on without a cast.
 */
const newLanguage = { code: '', name: '', nativeName: '', direction: 'ltr', isDefault: false, isActive: true }
type Language = typeof newLanguage & { id: string }

/**
 * Turns one entry of the answer into a Language, or gives undefined when it has no readable id,
 * since the id is needed as row key and in the paths for updating and deleting.
 */
function readLanguage(value: unknown): Language | undefined {
  if (!isRecord(value) || !readText(value.id)) return undefined
  // Flags count as on only when they are exactly true, so 1 or "true" reads as off. A direction
  // other than "rtl", even a missing one, becomes "ltr", so the rest of the page meets just these
  // two values.
  return {
    id: textOf(value.id),
    code: textOf(value.code),
    name: textOf(value.name),
    nativeName: textOf(value.nativeName),
    direction: value.direction === 'rtl' ? 'rtl' : 'ltr',
    isDefault: value.isDefault === true,
    isActive: value.isActive === true,
  }
}

/**
 * There is no queryFn, so the query client's default one has to fetch by the key. The cache holds
 * the raw answer and select reads it for each user of the query, so page and form can share one
 * entry.
 */
const languagesQuery = queryOptions({ queryKey: [LANGUAGES], select: (answer: unknown) => readList(answer, readLanguage) })

/** The platform's own table of languages. */
export default function LanguagesPage() {
  const { localized } = useI18n()
  const { data, error, isPending, refetch } = useQuery(languagesQuery)
  // Three states in one value: null is closed, 'new' is an empty form, and a Language is that row
  // being edited.
  const [open, setOpen] = useState<Language | 'new' | null>(null)
  // The row waiting for confirmation. Nothing is deleted by the row button itself; it just fills
  // this in, and that opens the confirm dialog.
  const [doomed, setDoomed] = useState<Language | null>(null)
  // Takes the id as its input, so that pendingInput can be compared with each row's id and only
  // the row being deleted shows as busy.
  const deletion = useApiAction((id: string) => askApi('DELETE', apiPath`/api/admin/languages/${id}`), {
    refreshes: [[LANGUAGES]],
    done: { title: localized('Deleted', 'تم الحذف'), description: localized('Language deleted', 'تم حذف اللغة') },
  })
  // Built inside the component because the labels and badges depend on the current language of the
  // interface. Names sit in bdi so that a right-to-left name doesn't disturb the text around it.
  const columns: Column<Language>[] = [
    { label: localized('Code', 'الرمز'), phone: 'text', cell: ({ code }) => <code>{code}</code> },
    { label: localized('Name', 'الاسم'), phone: 'title', cell: ({ name }) => <bdi>{name}</bdi> },
    { label: localized('Native Name', 'الاسم المحلي'), phone: 'text', cell: ({ nativeName }) => <bdi>{nativeName || '-'}</bdi> },
    {
      label: localized('Direction', 'الاتجاه'),
      cell: ({ direction }) => <Badge variant="outline">{direction.toUpperCase()}</Badge>,
    },
    {
      label: localized('Default', 'افتراضي'),
      phone: 'end',
      // For other languages this yields false, which React renders as nothing, so the cell stays
      // empty.
      cell: ({ isDefault }) => isDefault && <Badge variant="info">{localized('Default', 'افتراضي')}</Badge>,
    },
    {
      label: localized('Active', 'نشط'),
      phone: 'end',
      cell: ({ isActive }) => (
        <Badge variant={isActive ? 'default' : 'secondary'}>
          {isActive ? localized('Active', 'نشط') : localized('Inactive', 'غير نشط')}
        </Badge>
      ),
    },
  ]
  // The error panel needs both an error and no data: when a later refetch fails, the rows already
  // loaded stay on screen. The default language can't be deleted from its row, as canDelete is
  // false for it.
  return (
    <Page width="wide">
      <PageHeader
        title={<span data-testid="text-page-title">{localized('Language Management', 'إدارة اللغات')}</span>}
        description={localized('Manage supported languages in the application', 'إدارة اللغات المدعومة في التطبيق')}
        actions={
          <Button onClick={() => setOpen('new')} data-testid="button-add-language">
            <Plus aria-hidden /> {localized('Add Language', 'إضافة لغة')}
          </Button>
        }
      />
      <Section title={localized('Languages', 'اللغات')}>
        <DataTable
          label={localized('Languages', 'اللغات')}
          columns={columns}
          items={data ?? []}
          keyOf={({ id }) => id}
          loading={isPending}
          error={data === undefined && error && <QueryErrorState error={error} onRetry={() => void refetch()} />}
          empty={<EmptyPanel icon={Languages} title={localized('No languages found', 'لا توجد لغات')} />}
          rowTestId={({ id }) => `row-language-${id}`}
          actions={(language) => (
            <EditAndDelete
              name={language.name}
              testId={`language-${language.id}`}
              onEdit={() => setOpen(language)}
              onDelete={() => setDoomed(language)}
              isDeleting={deletion.pendingInput === language.id}
              canDelete={!language.isDefault}
            />
          )}
        />
      </Section>
      <RecordDialog
        record={open}
        onClose={() => setOpen(null)}
        title={(record) =>
          record === 'new' ? localized('Add New Language', 'إضافة لغة جديدة') : localized('Edit Language', 'تعديل اللغة')
        }
      >
        {(record) => <LanguageFields language={record === 'new' ? null : record} onClose={() => setOpen(null)} />}
      </RecordDialog>
      <ConfirmDialog
        open={doomed !== null}
        variant="destructive"
        title={localized('Confirm Deletion', 'تأكيد الحذف')}
        description={localized(
          `Are you sure you want to delete the language "${doomed?.name}"? This action cannot be undone.`,
          `هل أنت متأكد من حذف اللغة "${doomed?.name}"؟ لا يمكن التراجع عن هذا الإجراء.`,
        )}
        confirmLabel={localized('Delete', 'حذف')}
        cancelLabel={localized('Cancel', 'إلغاء')}
        onConfirm={() => {
          // The check also narrows doomed from null for TypeScript. The dialog closes right after
          // the request starts, without waiting for it; progress then shows on the row.
          if (doomed) deletion.run(doomed.id)
          setDoomed(null)
        }}
        onCancel={() => setDoomed(null)}
      />
    </Page>
  )
}

/**
 * The body of the add and edit dialog. A null language means adding. When editing, the code field
 * is locked, so a language keeps the code it was created with as far as this form goes.
 */
function LanguageFields({ language, onClose }: { language: Language | null; onClose: () => void }) {
  const { localized } = useI18n()
  // Stays false until the first attempt to submit, so a fresh, empty form doesn't greet its user
  // with errors.
  const [areErrorsShown, showErrors] = useState(false)
  // Asks the same query as the page and so shares its cache entry. The callback turns a record
  // into form values: an existing one without its id, or the blank values when there is none.
  const form = useRecordForm(useQuery(languagesQuery), language, (record) => (record ? withoutId(record) : newLanguage))
  const { values, change } = form
  const saving = useApiAction(
    async () => {
      // The body comes from latest() and not from values, and has to be awaited before the request
      // is built.
      const body = await form.latest()
      // The id travels in the path when updating. Without a language, the body goes to the list's
      // own address to create one.
      return language ? askApi('PUT', apiPath`/api/admin/languages/${language.id}`, body) : askApi('POST', LANGUAGES, body)
    },
    {
      refreshes: [[LANGUAGES]],
      done: language
        ? {
            title: localized('Updated', 'تم التحديث'),
            description: localized('Language updated successfully', 'تم تحديث اللغة بنجاح'),
          }
        : {
            title: localized('Created', 'تم الإنشاء'),
            description: localized('Language added successfully', 'تمت إضافة اللغة بنجاح'),
          },
      then: onClose,
    },
  )
  // Worked out on each render, so it follows the typing. "e" has length 1 and is too short, "en"
  // and "pt-BR" pass, and 11 characters are too many; both 2 and 10 are allowed.
  const codeError =
    values.code.length < 2
      ? 'Code must be at least 2 characters'
      : values.code.length > 10
        ? 'Code must be at most 10 characters'
        : undefined
  // Code and name are the two checked fields. The native name may stay empty, and the table then
  // shows a dash for it.
  const nameError = values.name === '' ? 'Name is required' : undefined
  return (
    <Form
      className="flex flex-col gap-4"
      onSubmit={() => {
        // Comes before the check so that a refused submit reveals why. From then on, each message
        // goes away as soon as its field is put right.
        showErrors(true)
        if (!codeError && !nameError) saving.run()
      }}
    >
      <TextFormRow
        id="language-code"
        label={localized('Code', 'الرمز')}
        placeholder="en"
        dir="ltr"
        disabled={language !== null}
        value={values.code}
        error={areErrorsShown && codeError}
        onValueChange={(code) => change({ code })}
        data-testid="input-language-code"
      />
      <TextFormRow
        id="language-name"
        label={localized('Name', 'الاسم')}
        placeholder="English"
        value={values.name}
        error={areErrorsShown && nameError}
        onValueChange={(name) => change({ name })}
        data-testid="input-language-name"
      />
      <TextFormRow
        id="language-native-name"
        label={localized('Native Name', 'الاسم المحلي')}
        placeholder="English"
        value={values.nativeName}
        onValueChange={(nativeName) => change({ nativeName })}
        data-testid="input-language-native-name"
      />
      <FormRow label={localized('Direction', 'الاتجاه')} htmlFor="language-direction">
        <Select
          id="language-direction"
          value={values.direction}
          onValueChange={(direction) => change({ direction })}
          options={[
            { value: 'ltr', label: 'LTR (Left to Right)' },
            { value: 'rtl', label: 'RTL (Right to Left)' },
          ]}
          triggerTestId="select-language-direction"
        />
      </FormRow>
      <div className="grid gap-x-8 sm:grid-cols-2">
        <SwitchRow
          label={localized('Default', 'افتراضي')}
          // The default language changes when another one is made the default: switching this one off would do nothing.
          disabled={language?.isDefault}
          checked={values.isDefault}
          onChange={(isDefault) => change({ isDefault })}
          testId="switch-language-default"
        />
        <SwitchRow
          label={localized('Active', 'نشط')}
          checked={values.isActive}
          onChange={(isActive) => change({ isActive })}
          testId="switch-language-active"
        />
      </div>
      <DialogFooter>
        <Button type="button" variant="outline" disabled={saving.isSending} onClick={onClose}>
          {localized('Cancel', 'إلغاء')}
        </Button>
        <Button type="submit" loading={saving.isSending} data-testid="button-save-language">
          {language ? localized('Update', 'تحديث') : localized('Add', 'إضافة')}
        </Button>
      </DialogFooter>
    </Form>
  )
}
