import { useQuery } from '@tanstack/react-query'
import { Bot, Plus, Trash2 } from 'lucide-react'
import { useState } from 'react'
import { askOnce } from '@/admin/shared/ask-once'
import { arabicWords } from '@/admin/shared/arabic-failure'
import { SavedSwitch } from '@/admin/shared/saved-switch'
import { type AutoReply, autoRepliesQuery, SUPPORT } from '@/admin/platform/chat-management/chat-reads'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { forgetStaffDraft, useStaffDraft } from '@/core/actions/drafts'
import { ConfirmDialog } from '@/core/parts/confirm-dialog'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { SettingsCard } from '@/core/parts/settings-card'
import { TextFormRow } from '@/core/parts/text-form-row'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Form } from '@/kit/form'
import { WrittenText } from '@/kit/written-text'

const REPLIES = `${SUPPORT}/auto-replies`
const refreshes = [[REPLIES]]
const fields = [
  { name: 'trigger', label: 'الكلمة المفتاحية', placeholder: 'مثال: سحب، إيداع، welcome' },
  { name: 'response', label: 'الرد (عربي)', placeholder: 'الرد التلقائي...' },
  { name: 'responseAr', label: 'الرد (English)', placeholder: 'Auto reply...' },
] as const
type ReplyForm = Record<(typeof fields)[number]['name'], string>

const newReply: ReplyForm = { trigger: '', response: '', responseAr: '' }
const DRAFT = 'automatic reply'

async function addReply({ trigger, response, responseAr }: ReplyForm): Promise<void> {
  await askOnce('POST', REPLIES, {
    trigger: trigger.trim(),
    response: response.trim(),
    ...(responseAr.trim() !== '' && { responseAr: responseAr.trim() }),
  })
  forgetStaffDraft(DRAFT)
}

/** What the platform answers by itself when a player writes certain words. */
export function AutoRepliesCard() {
  const { data, error, refetch } = useQuery(autoRepliesQuery)
  const [form, setForm] = useStaffDraft(DRAFT, newReply)
  const addition = useApiAction(addReply, { refreshes, done: 'تمت إضافة الرد التلقائي', ...arabicWords })
  return (
    <SettingsCard icon={Bot} title="الردود التلقائية" description="إعداد ردود تلقائية عند تطابق كلمات معينة في رسائل المستخدمين">
      <Form className="grid items-end gap-3 lg:grid-cols-[1fr_1fr_1fr_auto]" onSubmit={() => addition.run(form)}>
        {fields.map(({ name, ...field }) => (
          <TextFormRow
            key={name}
            id={`reply-${name}`}
            dir="auto"
            value={form[name]}
            onValueChange={(text) => setForm({ ...form, [name]: text })}
            data-testid={`input-reply-${name}`}
            {...field}
          />
        ))}
        <Button
          type="submit"
          loading={addition.isSending}
          disabled={form.trigger.trim() === '' || form.response.trim() === ''}
          data-testid="button-add-reply"
        >
          <Plus aria-hidden /> إضافة
        </Button>
      </Form>
      {data === undefined && error && <QueryErrorState compact error={error} onRetry={() => void refetch()} />}
      {data?.length === 0 && (
        <p className="text-sm text-muted-foreground">لا توجد ردود تلقائية. أضف "welcome" كرد ترحيبي تلقائي.</p>
      )}
      <ul className="flex flex-col divide-y">
        {data?.map((reply) => (
          <ReplyRow key={reply.id} reply={reply} />
        ))}
      </ul>
    </SettingsCard>
  )
}

function ReplyRow({ reply: { id, trigger, response, isEnabled } }: { reply: AutoReply }) {
  const path = apiPath`/api/admin/support-chat/auto-replies/${id}`
  const [isAsked, ask] = useState(false)
  const deletion = useApiAction(() => askApi('DELETE', path), {
    refreshes,
    done: 'تم حذف الرد التلقائي',
    ...arabicWords,
  })
  return (
    <li className="flex min-h-14 items-center gap-3 py-2 text-sm">
      <Badge variant="outline">{trigger}</Badge>
      {!isEnabled && <Badge variant="secondary">معطّل</Badge>}
      <span dir="auto" className="min-w-0 flex-1 truncate">
        <WrittenText>{response}</WrittenText>
      </span>
      <SavedSwitch
        isBare
        label={trigger}
        isOn={isEnabled}
        save={(isOn) => askApi('PUT', path, { isEnabled: isOn })}
        refreshes={refreshes}
        {...arabicWords}
      />
      <Button
        variant="ghost"
        size="icon"
        className="text-destructive-text"
        aria-label={`حذف ${trigger}`}
        loading={deletion.isBusy}
        onClick={() => ask(true)}
      >
        <Trash2 />
      </Button>
      <ConfirmDialog
        open={isAsked}
        variant="destructive"
        title="حذف الرد التلقائي؟"
        description="سيتم حذف هذا الرد التلقائي نهائياً."
        confirmLabel="حذف"
        cancelLabel="إلغاء"
        onConfirm={() => {
          deletion.run()
          ask(false)
        }}
        onCancel={() => ask(false)}
      />
    </li>
  )
}
