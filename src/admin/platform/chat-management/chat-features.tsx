import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { arabicWords } from '@/admin/shared/arabic-failure'
import { CHAT, type PaidChatFeatureType, paidFeatureQuery } from '@/admin/platform/chat-management/chat-reads'
import { PrivacyNote } from '@/admin/platform/chat-management/chat-rules'
import { ListedUsers } from '@/admin/platform/chat-management/listed-users'
import { SupportMediaCard } from '@/admin/platform/chat-management/support-media-card'
import { type PickedUser, UserActionRow } from '@/admin/platform/chat-management/user-action-row'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { forgetStaffDraft } from '@/core/actions/drafts'
import { ConfirmDialog } from '@/core/parts/confirm-dialog'
import { NumberFormRow } from '@/core/parts/number-form-row'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { Button } from '@/kit/button'
import { TitledCard } from '@/kit/card'
import { Form } from '@/kit/form'
import { StatTile } from '@/kit/page'

/** The paid extras of private chats, and what players may send to support. */
export const ChatFeaturesTab = () => (
  <>
    <div className="grid grid-fill-72 gap-4 xl:grid-cols-3">
      <PaidFeatureCard type="media" title="📷 إدارة الوسائط" description="التحكم في ميزة إرسال الصور والفيديوهات" />
      <PaidFeatureCard type="auto-delete" title="⏱️ إدارة الحذف التلقائي" description="التحكم في ميزة حذف الرسائل التلقائي" />
      <PinResetCard />
    </div>
    <SupportMediaCard />
    <PrivacyNote />
  </>
)

function PaidFeatureCard({ type, title, description }: { type: PaidChatFeatureType; title: string; description: string }) {
  const path = `${CHAT}/${type}`
  const { data, error, refetch } = useQuery(paidFeatureQuery(type))
  const [price, setPrice] = useState('')
  const refreshes = [[`${path}/stats`]]
  const pricing = useApiAction(
    (typed: string) => askApi('PUT', `${path}/pricing`, { price: Math.round(Number(typed) * 100) / 100 }),
    { refreshes, done: 'تم تحديث السعر', ...arabicWords, then: (_, sent) => setPrice((now) => (now === sent ? '' : now)) },
  )
  const granting = useApiAction(
    async (user: PickedUser) => {
      await askApi('POST', `${path}/grant`, { userId: user.id })
      forgetStaffDraft(`${type}-grant`)
    },
    { refreshes, done: (_, { name }) => `تم منح الميزة للمستخدم ${name}`, ...arabicWords },
  )
  const setNewPrice = () => {
    if (Number(price) >= 0 && Number.isFinite(Number(price))) pricing.run(price)
    else pricing.refuse('السعر غير صالح', 'خطأ')
  }
  return (
    <TitledCard title={title} description={description}>
      {data === undefined && error && <QueryErrorState compact error={error} onRetry={() => void refetch()} />}
      <div className="grid grid-cols-2 gap-3">
        <StatTile label="مفعّلين" value={data?.count ?? '–'} />
        <StatTile label="السعر" value={data?.price ?? '—'} />
      </div>
      <Form
        className="flex items-end gap-2"
        onSubmit={() => {
          if (price.trim() !== '') setNewPrice()
        }}
      >
        <div className="min-w-0 flex-1">
          <NumberFormRow
            id={`${type}-price`}
            label="السعر الجديد"
            placeholder="السعر الجديد"
            value={price}
            onValueChange={setPrice}
            data-testid={`input-${type}-price`}
          />
        </div>
        <Button type="submit" loading={pricing.isSending} disabled={price.trim() === ''} data-testid={`button-${type}-price`}>
          تحديث
        </Button>
      </Form>
      <UserActionRow id={`${type}-grant`} button="منح" isBusy={granting.isSending} onSend={granting.run} />
      {data && data.users.length > 0 && (
        <ListedUsers
          label={title}
          users={data.users}
          verb="سحب الميزة من"
          remove={(id) => askApi('POST', `${path}/revoke`, { userId: id })}
          question={({ name, note }) =>
            note !== 'admin' && `اشترى ${name} هذه الميزة بماله، ولن يعود إليه شيء إذا سحبتها.`
          }
          done="تم سحب الميزة"
          refreshes={refreshes}
        />
      )}
    </TitledCard>
  )
}

function PinResetCard() {
  const [asked, ask] = useState<PickedUser | null>(null)
  const reset = useApiAction(
    async (user: PickedUser) => {
      await askApi('POST', `${CHAT}/pin/reset`, { userId: user.id })
      forgetStaffDraft('pin-reset')
    },
    { done: (_, { name }) => `تم إعادة تعيين PIN للمستخدم ${name}`, ...arabicWords, then: () => ask(null) },
  )
  return (
    <TitledCard title="🔐 إدارة رموز PIN" description="إعادة تعيين PIN للمستخدمين عند الحاجة" layout="flex flex-col gap-4 text-sm">
      <p>يمكنك إعادة تعيين رمز PIN للمستخدم في حال نسيانه. سيتم إزالة PIN تماماً.</p>
      <UserActionRow id="pin-reset" button="إعادة تعيين" isBusy={reset.isSending} isDestructive onSend={ask} />
      <p className="text-muted-foreground">
        ⚠️ إعادة التعيين ستزيل حماية PIN من محادثات المستخدم. استخدم فقط عندما يطلب المستخدم ذلك عبر الدعم الفني.
      </p>
      <ConfirmDialog
        open={asked !== null}
        title="إعادة تعيين PIN"
        description={`سيتم إزالة رمز PIN للمستخدم ${asked?.name}. هل أنت متأكد؟`}
        confirmLabel="تأكيد"
        cancelLabel="إلغاء"
        loading={reset.isSending}
        onConfirm={() => asked && reset.run(asked)}
        onCancel={() => ask(null)}
      />
    </TitledCard>
  )
}
