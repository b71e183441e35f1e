import { useQuery } from '@tanstack/react-query'
import { Info, Plus, ShieldCheck, X } from 'lucide-react'
import { useState } from 'react'
import { arabicWords } from '@/admin/shared/arabic-failure'
import { bannedWordsQuery, CHAT, CHAT_SETTINGS, chatSettingsQuery } from '@/admin/platform/chat-management/chat-reads'
import { SavedField } from '@/admin/shared/saved-field'
import { useSavedSwitch } from '@/admin/shared/saved-switch'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { CardSkeleton } from '@/core/parts/settings-card'
import { TextFormRow } from '@/core/parts/text-form-row'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { TitledCard } from '@/kit/card'
import { Detail, DetailList } from '@/kit/detail-list'
import { Form } from '@/kit/form'
import { Notice } from '@/kit/notice'
import { Switch } from '@/kit/switch'
import { useHeldRows } from '@/kit/use-held-rows'

const saveSetting = (key: string, value: string) => askApi('PUT', `${CHAT_SETTINGS}/${key}`, { value })
const saved = { refreshes: [[CHAT_SETTINGS], ['/api/chat/settings']], done: 'تم تحديث الإعداد', ...arabicWords }

/** Whether anybody can write. There is no switch before the settings have been read. */
export function ChatSwitch({ id }: { id: string }) {
  const { data } = useQuery(chatSettingsQuery)
  const { isOn, change } = useSavedSwitch({
    isOn: data?.isEnabled ?? true,
    save: (next) => saveSetting('chat_enabled', String(next)),
    ...saved,
  })
  if (data === undefined) return null
  return (
    <label htmlFor={id} className="flex min-h-11 items-center gap-2 text-sm font-medium">
      تفعيل الدردشة
      <Switch
        id={id}
        checked={isOn}
        onCheckedChange={change}
        data-testid={id}
      />
    </label>
  )
}

export function ChatStatusCard() {
  const { data, error, refetch } = useQuery(chatSettingsQuery)
  return (
    <TitledCard title="حالة الدردشة">
      {data === undefined && error && <QueryErrorState compact error={error} onRetry={() => void refetch()} />}
      {data === undefined && !error && <CardSkeleton rows={3} className="h-8" />}
      {data && (
        <DetailList>
          <Detail label="حالة النظام">
            <Badge variant={data.isEnabled ? 'default' : 'destructive'}>{data.isEnabled ? 'مفعّل' : 'معطّل'}</Badge>
          </Detail>
          <Detail label="الحد الأقصى لطول الرسالة">{data.max_message_length}</Detail>
          <Detail label="حد معدل الرسائل">
            <bdi dir="ltr">{data.chat_rate_limit} / 3s</bdi>
          </Detail>
        </DetailList>
      )}
    </TitledCard>
  )
}

const limits = [
  { key: 'max_message_length', label: 'الحد الأقصى لطول الرسالة', hint: 'حرف', most: 10_000 },
  { key: 'chat_rate_limit', label: 'حد معدل الرسائل', hint: 'رسالة / 3 ثوانٍ', most: 100 },
] as const

const outOfBounds = new Error('This limit is out of bounds.')

/** Its whole part counts; what is out of bounds stays in the field and goes nowhere. */
async function saveLimit(key: string, text: string, most: number): Promise<void> {
  const limit = Math.trunc(Number(text))
  if (!(limit >= 1 && limit <= most)) throw outOfBounds
  await saveSetting(key, String(limit))
}

export function ChatSettingsTab() {
  const { data, error, refetch } = useQuery(chatSettingsQuery)
  return (
    <TitledCard title="إعدادات الدردشة" layout="flex flex-col gap-5">
      {data === undefined && error && <QueryErrorState compact error={error} onRetry={() => void refetch()} />}
      {data && (
        <>
          <div className="flex flex-wrap items-center justify-between gap-2">
            <ChatSwitch id="chat-toggle-settings" />
            <span className="text-sm text-muted-foreground">{data.isEnabled ? 'الدردشة مفعّلة للجميع' : 'الدردشة معطّلة'}</span>
          </div>
          <div className="grid gap-4 sm:grid-cols-2">
            {limits.map(({ key, label, hint, most }) => (
              <SavedField
                key={key}
                id={key}
                data-testid={`input-${key}`}
                kind="number"
                label={label}
                hint={`${hint} (1–${most})`}
                value={data[key]}
                {...saved}
                save={(text) => saveLimit(key, text, most)}
                failed={(error) => (error === outOfBounds ? null : arabicWords.failed)}
              />
            ))}
          </div>
        </>
      )}
      <PrivacyNote />
    </TitledCard>
  )
}

/** What holds of private chats: staff have no way into them from here. */
export const PrivacyNote = () => (
  <Notice icon={ShieldCheck} title="خصوصية الرسائل الخاصة">
    لا توفر لوحة الإدارة أي طريقة لقراءة الرسائل الخاصة بين المستخدمين. للمراجعة الإدارية استخدم فقط أدوات مراقبة محادثات P2P
    والتحديات المتاحة في أقسامها المخصصة.
  </Notice>
)

export function BannedWordsTab() {
  const { data, error, refetch } = useQuery(bannedWordsQuery)
  const { rows, list, left } = useHeldRows(data ?? [], (banned) => banned)
  const [word, setWord] = useState('')
  // "." could never be taken out again: no address can name it.
  const isWord = /[\p{L}\p{N}]/u.test(word)
  const refreshes = [[`${CHAT}/banned-words`], [`${CHAT}/stats`]]
  const addition = useApiAction(
    (added: string) => askApi('POST', `${CHAT}/banned-words`, { word: added }),
    {
      refreshes,
      done: 'تمت إضافة الكلمة',
      ...arabicWords,
      failed: (_, refused) => ({ title: `لم تُضف الكلمة: ${refused}` }),
      onFailure: (_, refused) => setWord((typed) => typed || refused),
    },
  )
  const add = () => {
    if (!isWord) return
    setWord('')
    addition.run(word.trim())
  }
  const removal = useApiAction((gone: string) => askApi('DELETE', apiPath`/api/admin/chat/banned-words/${gone}`), {
    refreshes,
    done: 'تم حذف الكلمة',
    ...arabicWords,
  })
  return (
    <TitledCard title="فلتر الكلمات المحظورة" description="إدارة الكلمات التي يتم تصفيتها تلقائياً من الرسائل">
      <Form className="flex items-start gap-2" onSubmit={add}>
        <div className="min-w-0 flex-1">
          <TextFormRow
            id="banned-word"
            label={<span className="sr-only">أضف كلمة جديدة</span>}
            placeholder="أضف كلمة جديدة..."
            dir="auto"
            value={word}
            error={word.trim() !== '' && !isWord && 'اكتب حرفاً أو رقماً واحداً على الأقل.'}
            onValueChange={setWord}
            data-testid="input-banned-word"
          />
        </div>
        <Button type="submit" loading={addition.isSending && !isWord} disabled={!isWord} data-testid="button-add-word">
          <Plus aria-hidden /> إضافة
        </Button>
      </Form>
      {data === undefined && error && <QueryErrorState compact error={error} onRetry={() => void refetch()} />}
      {data?.length === 0 && <p className="text-sm text-muted-foreground">لا توجد كلمات محظورة</p>}
      <ul ref={list} className="flex flex-wrap gap-2">
        {rows.map((banned) => (
          <li key={banned} {...left(banned)} className="flex items-center rounded-full bg-muted ps-3 text-sm">
            <bdi>{banned}</bdi>
            <Button
              variant="ghost"
              size="icon"
              aria-label={`حذف ${banned}`}
              disabled={removal.isBusy}
              onClick={() => removal.run(banned)}
            >
              <X />
            </Button>
          </li>
        ))}
      </ul>
      <Notice icon={Info}>
        الكلمات المحظورة يتم استبدالها تلقائياً بـ *** في جميع الرسائل. التغييرات تسري فوراً على الرسائل الجديدة فقط.
      </Notice>
    </TitledCard>
  )
}
