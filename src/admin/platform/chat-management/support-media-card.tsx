import { useQuery } from '@tanstack/react-query'
import { arabicWords } from '@/admin/shared/arabic-failure'
import { mediaSettingsQuery, SUPPORT } from '@/admin/platform/chat-management/chat-reads'
import { ListedUsers } from '@/admin/platform/chat-management/listed-users'
import { type PickedUser, UserActionRow } from '@/admin/platform/chat-management/user-action-row'
import { SavedSwitch } from '@/admin/shared/saved-switch'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { forgetStaffDraft } from '@/core/actions/drafts'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { TitledCard } from '@/kit/card'

/** What players may send to support. */
export function SupportMediaCard() {
  const path = `${SUPPORT}/media-settings`
  const { data, error, refetch } = useQuery(mediaSettingsQuery)
  const refreshes = [[path]]
  const blocking = useApiAction(
    async (user: PickedUser) => {
      await askApi('POST', `${path}/block-user`, { userId: user.id })
      forgetStaffDraft('media-block')
    },
    { refreshes, done: (_, { name }) => `تم حظر الوسائط للمستخدم ${name}`, ...arabicWords },
  )
  return (
    <TitledCard title="📎 وسائط دردشة الدعم" description="التحكم في إرسال الوسائط (صور، فيديو، ملفات) في دردشة الدعم الفني">
      {data === undefined && error && <QueryErrorState compact error={error} onRetry={() => void refetch()} />}
      {data && (
        <>
          <SavedSwitch
            label="تفعيل الوسائط عالمياً"
            description="السماح لجميع المستخدمين بإرسال وسائط في الدعم"
            isOn={data.isEnabled}
            save={(enabled) => askApi('PUT', `${path}/global`, { enabled })}
            refreshes={refreshes}
            done={(_, enabled) => (enabled ? 'تم تفعيل وسائط الدعم' : 'تم تعطيل وسائط الدعم')}
            {...arabicWords}
            testId="switch-support-media"
          />
          <UserActionRow
            id="media-block"
            label="حظر وسائط لمستخدم محدد"
            button="حظر"
            isBusy={blocking.isSending}
            isDestructive
            onSend={blocking.run}
          />
          {data.blocked.length > 0 && (
            <div className="flex flex-col gap-1 text-sm">
              <p className="font-medium">المستخدمون المحظورون ({data.blocked.length})</p>
              <ListedUsers
                label="المستخدمون المحظورون"
                users={data.blocked}
                verb="إلغاء حظر"
                remove={(id) => askApi('POST', `${path}/unblock-user`, { userId: id })}
                done="تم إلغاء الحظر"
                refreshes={refreshes}
              />
            </div>
          )}
        </>
      )}
      <p className="text-sm text-muted-foreground">💡 يمكن للمشرف إرسال وسائط دائماً. هذا التحكم يخص المستخدمين فقط.</p>
    </TitledCard>
  )
}
