/*
 * Composes a notification for all users or one chosen user and shows the ones sent before. The two
 * halves of the page share no state: the composer posts, then refreshes the query that the history
 * reads. What is typed lives in a named draft, not in plain component state, and that draft is
 * dropped once the request has succeeded. A repeated press is told apart from a first one by
 * looking at the answer, which changes the closing message.
 */
import { queryOptions, useQuery } from '@tanstack/react-query'
import { BellOff, Send, User, Users } from 'lucide-react'
import { useState } from 'react'
import { askOnce, wasDoneBefore } from '@/admin/shared/ask-once'
import { readTextsById } from '@/admin/shared/read-texts'
import { UserPicker } from '@/admin/shared/user-picker'
import { useApiAction } from '@/core/actions/use-api-action'
import { type Read, readList } from '@/core/records/read-values'
import { forgetStaffDraft, useStaffDraft } from '@/core/actions/drafts'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { SettingsCard } from '@/core/parts/settings-card'
import { TextFormRow } from '@/core/parts/text-form-row'
import { dateIn } from '@/core/translation/format-date'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { type Column, DataTable } from '@/kit/data-table'
import { Form } from '@/kit/form'
import { FormRow } from '@/kit/form-row'
import { Page, PageHeader, Section } from '@/kit/page'
import { ScrollArea } from '@/kit/scroll-area'
import { Select } from '@/kit/select'
import { EmptyPanel } from '@/kit/states'
import { Textarea } from '@/kit/textarea'

/**
 * Both the address that is posted to and the key of the history query, so refreshing this key
 * after sending brings the new entry into the list.
 */
const BROADCASTS = '/api/admin/broadcast-notifications'

/**
 * The blank form, whose shape is also the request body. targetValue holds the id of the chosen
 * user and is required only when targetType is 'user'.
 */
const newBroadcast = { title: '', titleAr: '', content: '', contentAr: '', targetType: 'all', targetValue: '' }
type BroadcastForm = typeof newBroadcast

/**
 * Names the text fields the history needs. The row type is derived from this reader, so a field
 * added here becomes available to the columns as well.
 */
const readBroadcast = readTextsById('title', 'titleAr', 'content', 'contentAr', 'targetType', 'sentAt')
type BroadcastNotification = Read<typeof readBroadcast>

/**
 * Leaves out queryFn and so depends on the client's default one, which gets the address through
 * the key.
 */
const broadcastsQuery = queryOptions({ queryKey: [BROADCASTS], select: (answer: unknown) => readList(answer, readBroadcast) })

/** The name under which a half-written one outlives a look at another page. */
const DRAFT = 'broadcast'

/**
 * Lives outside the component because it needs nothing from it but the form, which arrives as the
 * action's input.
 */
async function send(broadcast: BroadcastForm): Promise<unknown> {
  // If this throws, the next line isn't reached and the draft survives, so a failed attempt costs
  // nobody their text.
  const answer = await askOnce('POST', BROADCASTS, broadcast)
  forgetStaffDraft(DRAFT)
  // Handed back because the success message is chosen by inspecting it.
  return answer
}

/** Tells everybody, or one player, something in two languages. */
export default function BroadcastNotificationsPage() {
  const { localized } = useI18n()
  return (
    <Page width="wide">
      <PageHeader
        title={<span data-testid="text-page-title">{localized('Broadcast Notifications', 'إرسال الإشعارات')}</span>}
        description={localized('Send notifications to users', 'إرسال إشعارات للمستخدمين')}
      />
      <div className="grid items-start gap-6 lg:grid-cols-2">
        <Composer />
        <History />
      </div>
    </Page>
  )
}

/**
 * The form half of the page. It owns the draft, the checks before sending and the search text of
 * the user picker.
 */
function Composer() {
  const { localized } = useI18n()
  // Must use the same name as the call that forgets the draft in send, or a sent text would stay
  // behind as a draft.
  const [form, setForm] = useStaffDraft(DRAFT, newBroadcast)
  // Kept here because the picker is unmounted when the target is switched to all users. Switching
  // back then finds the search as it was left.
  const [userSearch, setUserSearch] = useState('')
  const [areErrorsShown, showErrors] = useState(false)
  const sending = useApiAction(send, {
    refreshes: [[BROADCASTS]],
    // A function of the answer, since a repeat that the server had already handled also counts as
    // success but must not claim that a second notification went out.
    done: (answer) =>
      wasDoneBefore(answer)
        ? {
            title: localized('Sent already', 'كان الإشعار قد أُرسل'),
            description: localized(
              'The first press had gone through. Nothing was sent a second time.',
              'وصل من المحاولة الأولى، ولم يُرسل شيء مرة أخرى.',
            ),
          }
        : {
            title: localized('Sent', 'تم الإرسال'),
            description: localized('Notification sent successfully', 'تم إرسال الإشعار بنجاح'),
          },
    // Hides the field errors again after a success. Left on, they would mark a title or content
    // that is empty afterwards as missing before anyone tried to send it.
    then: () => showErrors(false),
  })
  // Checks in two stages. Missing texts are reported beside their fields, so the function just
  // returns; a missing user is reported through the action's refuse, as the picker is given no
  // error to show.
  const submit = () => {
    showErrors(true)
    // The English title and content are required, the Arabic ones are not. A title of "Hello" with
    // empty content stops here, whatever the target is.
    if (form.title === '' || form.content === '') return
    // An empty targetValue is fine for 'all', so the user is asked for only when one user is the
    // target.
    if (form.targetType === 'user' && form.targetValue === '') {
      sending.refuse(localized('Please select a user', 'يرجى اختيار مستخدم'), localized('Error', 'خطأ'))
    } else sending.run(form)
  }
  // A plain function that returns an element, not a component. As a component defined in here it
  // would be a new type on each render, and React would remount the input and lose the focus while
  // typing.
  const title = (name: 'title' | 'titleAr', label: string, testId: string) => (
    <TextFormRow
      id={name}
      label={label}
      dir={name === 'titleAr' ? 'rtl' : 'ltr'}
      value={form[name]}
      error={areErrorsShown && name === 'title' && form.title === '' && 'Title is required'}
      onValueChange={(text) => setForm({ ...form, [name]: text })}
      data-testid={testId}
    />
  )
  // The same pattern for the longer texts. Textarea passes on the change event rather than the
  // text, hence target.value. The spread keeps the other fields, as setForm is given the whole
  // form.
  const content = (name: 'content' | 'contentAr', label: string, testId: string) => (
    <FormRow
      label={label}
      htmlFor={name}
      error={areErrorsShown && name === 'content' && form.content === '' && 'Content is required'}
    >
      <Textarea
        id={name}
        rows={3}
        dir={name === 'contentAr' ? 'rtl' : 'ltr'}
        value={form[name]}
        onChange={({ target }) => setForm({ ...form, [name]: target.value })}
        data-testid={testId}
      />
    </FormRow>
  )
  return (
    <SettingsCard
      icon={Send}
      title={localized('Send New Notification', 'إرسال إشعار جديد')}
      description={localized('Create and send a new notification', 'قم بإنشاء وإرسال إشعار جديد')}
    >
      <Form className="flex flex-col gap-4" onSubmit={submit}>
        <FormRow label={localized('Target', 'الهدف')} htmlFor="broadcast-target">
          <Select
            id="broadcast-target"
            value={form.targetType}
            onValueChange={(targetType) => setForm({ ...form, targetType })}
            options={[
              { value: 'all', label: localized('All Users', 'جميع المستخدمين') },
              { value: 'user', label: localized('Specific User', 'مستخدم محدد') },
            ]}
            triggerTestId="select-target-type"
          />
        </FormRow>
        {form.targetType === 'user' && (
          <UserPicker
            id="broadcast-user"
            triggerTestId="button-select-user"
            value={form.targetValue}
            onValueChange={(targetValue) => setForm({ ...form, targetValue })}
            search={userSearch}
            onSearchChange={setUserSearch}
          />
        )}
        <div className="grid gap-4 sm:grid-cols-2">
          {title('title', localized('Title (English)', 'العنوان (إنجليزي)'), 'input-notification-title')}
          {title('titleAr', localized('Title (Arabic)', 'العنوان (عربي)'), 'input-notification-title-ar')}
        </div>
        {content('content', localized('Content (English)', 'المحتوى (إنجليزي)'), 'input-notification-content')}
        {content('contentAr', localized('Content (Arabic)', 'المحتوى (عربي)'), 'input-notification-content-ar')}
        <Button type="submit" className="w-full" loading={sending.isSending} data-testid="button-send-notification">
          <Send aria-hidden /> {localized('Send Notification', 'إرسال الإشعار')}
        </Button>
      </Form>
    </SettingsCard>
  )
}

/**
 * The list half of the page. It takes no props and learns of a new notification through the
 * refreshed query.
 */
function History() {
  const { localized, language } = useI18n()
  const { data, error, isPending, refetch } = useQuery(broadcastsQuery)
  const columns: Column<BroadcastNotification>[] = [
    {
      label: localized('Title', 'العنوان'),
      phone: 'title',
      // Picks title and content by the interface language. The content is cut to one line by
      // truncate, so a long text can't stretch the row.
      cell: ({ title, titleAr, content, contentAr }) => (
        <span className="flex min-w-0 flex-col">
          <bdi className="font-medium">{localized(title, titleAr)}</bdi>
          <bdi className="truncate text-xs text-muted-foreground">{localized(content, contentAr)}</bdi>
        </span>
      ),
    },
    {
      label: localized('Target', 'الهدف'),
      phone: 'end',
      // Anything other than 'all' gets the single-user badge; the row doesn't tell which user it
      // was.
      cell: ({ targetType }) =>
        targetType === 'all' ? (
          <Badge variant="outline">
            <Users aria-hidden /> {localized('All', 'الكل')}
          </Badge>
        ) : (
          <Badge variant="outline">
            <User aria-hidden /> {localized('User', 'مستخدم')}
          </Badge>
        ),
    },
    {
      label: localized('Date', 'التاريخ'),
      phone: 'text',
      // Arabic gets Arabic dates, and any other interface language falls back to English ones.
      cell: ({ sentAt }) => dateIn(language === 'ar' ? 'ar' : 'en', sentAt, { dateStyle: 'medium', timeStyle: 'short' }),
    },
  ]
  // From medium screens up the list has a limited height and scrolls by itself, so a long history
  // doesn't push the page down beside the composer. A failed refetch leaves loaded rows in place,
  // because the error shows only without data.
  return (
    <Section
      title={localized('Notification History', 'سجل الإشعارات')}
      description={localized('Previously sent notifications', 'الإشعارات المرسلة سابقاً')}
    >
      <ScrollArea
        role="region"
        aria-label={localized('Notification History', 'سجل الإشعارات')}
        className="rounded-lg [--frame-top:0px] md:max-h-125"
      >
        <DataTable
          label={localized('Notification History', 'سجل الإشعارات')}
          columns={columns}
          items={data ?? []}
          keyOf={({ id }) => id}
          loading={isPending}
          error={data === undefined && error && <QueryErrorState error={error} onRetry={() => void refetch()} />}
          empty={<EmptyPanel icon={BellOff} title={localized('No notifications sent yet', 'لا توجد إشعارات سابقة')} />}
          rowTestId={({ id }) => `row-broadcast-${id}`}
        />
      </ScrollArea>
    </Section>
  )
}
