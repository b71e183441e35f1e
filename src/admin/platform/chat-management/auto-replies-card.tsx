import { useQuery } from '@tanstack/react-query'
import { Bot, Plus, Trash2 } from 'lucide-react'
import { useState } from 'react'
import { arabicFailure } from '@/admin/shared/arabic-failure'
import { type AutoReply, autoRepliesQuery, SUPPORT } from '@/admin/platform/chat-management/chat-reads'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/api/use-api-action'
import { ConfirmDialog } from '@/core/shared/confirm-dialog'
import { QueryErrorState } from '@/core/shared/query-error-state'
import { SettingsCard } from '@/core/shared/settings-card'
import { TextFormRow } from '@/core/shared/text-form-row'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Switch } from '@/kit/switch'

const REPLIES = `${SUPPORT}/auto-replies`
const refreshes = [[REPLIES]]
const noReply = { trigger: '', response: '', responseAr: '' }

/** What the platform answers by itself when a player writes certain words. */
export function AutoRepliesCard() {
  const { data, error, refetch } = useQuery(autoRepliesQuery)
  const [form, setForm] = useState(noReply)
  const addition = useApiAction(
    ({ trigger, response, responseAr }: typeof noReply) =>
      askApi('POST', REPLIES, {
        trigger: trigger.trim(),
        response: response.trim(),
        ...(responseAr.trim() !== '' && { responseAr: responseAr.trim() }),
      }),
    { refreshes, done: 'تمت إضافة الرد التلقائي', failed: arabicFailure, then: () => setForm(noReply) },
  )
  const field = (name: keyof typeof noReply, label: string, placeholder: string) => (
    <TextFormRow
      id={`reply-${name}`}
      label={label}
      placeholder={placeholder}
      dir="auto"
      value={form[name]}
      onValueChange={(text) => setForm({ ...form, [name]: text })}
      data-testid={`input-reply-${name}`}
    />
  )
  return (
    <SettingsCard icon={Bot} title="الردود التلقائية" description="إعداد ردود تلقائية عند تطابق كلمات معينة في رسائل المستخدمين">
      <form
        className="grid items-end gap-3 lg:grid-cols-[1fr_1fr_1fr_auto]"
        onSubmit={(event) => {
          event.preventDefault()
          addition.run(form)
        }}
      >
        {field('trigger', 'الكلمة المفتاحية', 'مثال: سحب، إيداع، welcome')}
        {field('response', 'الرد (عربي)', 'الرد التلقائي...')}
        {field('responseAr', 'الرد (English)', 'Auto reply...')}
        <Button
          type="submit"
          loading={addition.isPending}
          disabled={form.trigger.trim() === '' || form.response.trim() === ''}
          data-testid="button-add-reply"
        >
          <Plus aria-hidden /> إضافة
        </Button>
      </form>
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
  const switching = useApiAction((isOn: boolean) => askApi('PUT', path, { isEnabled: isOn }), {
    refreshes,
    failed: arabicFailure,
  })
  const deletion = useApiAction(() => askApi('DELETE', path), {
    refreshes,
    done: 'تم حذف الرد التلقائي',
    failed: arabicFailure,
  })
  return (
    <li className="flex min-h-14 items-center gap-3 py-2 text-sm">
      <Badge variant="outline">{trigger}</Badge>
      {!isEnabled && <Badge variant="secondary">معطّل</Badge>}
      <span dir="auto" className="min-w-0 flex-1 truncate">
        {response}
      </span>
      <Switch
        aria-label={trigger}
        checked={switching.pendingInput ?? isEnabled}
        disabled={switching.isPending}
        onCheckedChange={switching.run}
      />
      <Button
        variant="ghost"
        size="icon"
        className="text-destructive-text"
        aria-label={`حذف ${trigger}`}
        loading={deletion.isPending}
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
