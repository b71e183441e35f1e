import { useQuery } from '@tanstack/react-query'
import { FileText } from 'lucide-react'
import { apiPath } from '@/core/api/api-path'
import { sendApiRequest } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { useAuth } from '@/core/session/auth-provider'
import { useDraft } from '@/core/actions/drafts'
import { Composer } from '@/core/parts/composer'
import { EmptyState } from '@/core/parts/empty-state'
import { StatusBadge } from '@/core/parts/status-badge'
import { emptyLine, useNextLine, useSentLines } from '@/core/actions/use-next-line'
import { useI18n } from '@/core/translation/i18n-provider'
import { CardContent } from '@/kit/card'
import { ChatBubble, ChatText } from '@/kit/chat'
import { MessageList } from '@/kit/message-list'
import { Select } from '@/kit/select'
import { Skeleton } from '@/kit/skeleton'
import { WrittenText } from '@/kit/written-text'
import { complaintStatuses, PriorityBadge } from '@/messaging/complaints/complaint-badges'
import {
  type ComplaintDetail,
  type ComplaintMessage,
  complaintQuery,
  complaintsQuery,
  deviceDate,
  STATUSES,
} from '@/messaging/complaints/complaint-records'

const STAFF = ['admin', 'agent']

/** One complaint with its thread. */
export function ComplaintView({ id }: { id: string }) {
  const { t } = useI18n()
  const { user } = useAuth()
  const { text, setText, isSending, send } = useNextLine(
    useDraft(`complaint ${id}`, emptyLine),
    complaintQuery(id).queryKey,
    (line) => sendApiRequest('POST', apiPath`/api/complaints/${id}/messages`, { message: line.text }),
    { refreshes: [complaintQuery(id).queryKey], failed: t('support.messageNotSent') },
  )
  const { data, error, refetch } = useQuery(complaintQuery(id))
  if (!data) {
    if (data === undefined && error === null) return <DetailSkeleton />
    const retry = { label: t('common.retry'), onClick: () => void refetch() }
    return <EmptyState icon={FileText} title={t('complaints.selectToView')} action={retry} />
  }
  const { subject, description, status, priority, slaDeadline, messages } = data
  return (
    <CardContent className="flex min-h-0 flex-1 flex-col gap-4">
      <div className="flex flex-col gap-2">
        <h3 className="text-base font-semibold wrap-anywhere" dir="auto">
          <WrittenText>{subject}</WrittenText>
        </h3>
        <div className="flex flex-wrap gap-2">
          <StatusBadge of={complaintStatuses} status={status} variant="outline" />
          <PriorityBadge priority={priority} />
        </div>
        <p className="text-sm whitespace-pre-wrap wrap-anywhere text-muted-foreground" dir="auto">
          <WrittenText>{description}</WrittenText>
        </p>
        {slaDeadline !== '' && (
          <p className="text-sm">
            {t('complaints.slaDeadline')} <bdi className="tabular font-medium">{deviceDate(slaDeadline, true)}</bdi>
          </p>
        )}
      </div>
      {STAFF.includes(user?.role ?? '') && <StatusSelect complaint={data} />}
      <div className="flex max-h-96 min-h-0 flex-col gap-2 lg:max-h-none lg:min-h-72 lg:flex-1">
        <h4 className="text-sm font-medium">{t('complaints.messages')}</h4>
        <Thread id={id} messages={messages} ownId={user?.id} />
        <Composer
          text={text}
          onTextChange={setText}
          onSend={send}
          isSending={isSending}
          placeholder={t('complaints.messagePlaceholder')}
          testIds={{ field: 'input-message', send: 'button-send-message' }}
        />
      </div>
    </CardContent>
  )
}

function Thread({ id, messages, ownId }: { id: string; messages: ComplaintMessage[]; ownId: string | undefined }) {
  const { t } = useI18n()
  const sent = useSentLines(complaintQuery(id).queryKey)
  if (messages.length + sent.length === 0) {
    return (
      <p className="flex flex-1 items-center justify-center rounded-lg border p-4 text-sm text-muted-foreground">
        {t('complaints.noMessages')}
      </p>
    )
  }
  return (
    <MessageList label={t('complaints.messages')} messages={messages} keyOf={({ id }) => id} end={sent} className="rounded-lg border">
      {({ senderId, message, createdAt }) => (
        <ChatBubble from={senderId === ownId ? 'own' : 'other'} time={deviceDate(createdAt, true)}>
          <ChatText>{message}</ChatText>
        </ChatBubble>
      )}
    </MessageList>
  )
}

/** For staff alone; the platform decides which step may follow which. */
function StatusSelect({ complaint: { id, status } }: { complaint: ComplaintDetail }) {
  const { t } = useI18n()
  const change = useApiAction((wanted: string) => sendApiRequest('PATCH', apiPath`/api/complaints/${id}`, { status: wanted }), {
    done: { title: t('common.success'), description: t('complaints.updateSuccess') },
    refreshes: [complaintsQuery.queryKey],
  })
  return (
    <Select
      value={status}
      onValueChange={change.run}
      disabled={change.isBusy}
      options={STATUSES.map((value) => ({ value, label: t(`complaints.statuses.${value}`) }))}
      placeholder={t('complaints.updateStatus')}
      aria-label={t('complaints.updateStatus')}
      triggerTestId="select-update-status"
    />
  )
}

function DetailSkeleton() {
  const { t } = useI18n()
  return (
    <CardContent className="flex flex-col gap-3" role="status" aria-label={t('common.loading')}>
      <Skeleton className="h-5 w-3/5" />
      <Skeleton className="h-6 w-40 rounded-full" />
      <Skeleton className="h-16 w-full" />
      <Skeleton className="h-72 w-full" />
    </CardContent>
  )
}
