import { useQuery } from '@tanstack/react-query'
import { X } from 'lucide-react'
import { useState } from 'react'
import {
  CHAT,
  failed,
  mediaSettingsQuery,
  type PaidChatFeatureType,
  paidFeatureQuery,
  SUPPORT,
} from '@/admin/platform/chat-management/chat-reads'
import { PrivacyNote } from '@/admin/platform/chat-management/chat-rules'
import { failureText } from '@/core/api/request-failure'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/api/use-api-action'
import { ConfirmDialog } from '@/core/shared/confirm-dialog'
import { NumberFormRow } from '@/core/shared/number-form-row'
import { QueryErrorState } from '@/core/shared/query-error-state'
import { SwitchRow } from '@/core/shared/settings-card'
import { TextFormRow } from '@/core/shared/text-form-row'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Card, CardContent, CardDescription, CardHeader, CardTitle } from '@/kit/card'
import { StatTile } from '@/kit/page'
import { toast } from '@/kit/toast-manager'

const told = (failure: unknown) => ({ ...failed, description: failureText(failure, 'لم يصل رد. تحقق من اتصالك.') })

/** The paid extras of private chats, and what players may send to support. */
export const ChatFeaturesTab = () => (
  <>
    <div className="grid gap-4 lg:grid-cols-3">
      <PaidFeatureCard type="media" title="📷 إدارة الوسائط" description="التحكم في ميزة إرسال الصور والفيديوهات" />
      <PaidFeatureCard type="auto-delete" title="⏱️ إدارة الحذف التلقائي" description="التحكم في ميزة حذف الرسائل التلقائي" />
      <PinResetCard />
    </div>
    <SupportMediaCard />
    <PrivacyNote />
  </>
)

interface UserIdRowProps {
  id: string
  button: string
  value: string
  onValueChange: (text: string) => void
  isBusy: boolean
  isDestructive?: boolean
  onSend: (userId: string) => void
}

function UserIdRow({ id, button, value, onValueChange, isBusy, isDestructive = false, onSend }: UserIdRowProps) {
  return (
    <form
      className="flex items-end gap-2"
      onSubmit={(event) => {
        event.preventDefault()
        if (value.trim() !== '') onSend(value.trim())
      }}
    >
      <div className="min-w-0 flex-1">
        <TextFormRow
          id={id}
          label="ID المستخدم"
          placeholder="ID المستخدم"
          dir="ltr"
          value={value}
          onValueChange={onValueChange}
          data-testid={`input-${id}`}
        />
      </div>
      <Button
        type="submit"
        variant={isDestructive ? 'destructive' : 'default'}
        loading={isBusy}
        disabled={value.trim() === ''}
        data-testid={`button-${id}`}
      >
        {button}
      </Button>
    </form>
  )
}

function PaidFeatureCard({ type, title, description }: { type: PaidChatFeatureType; title: string; description: string }) {
  const path = `${CHAT}/${type}`
  const { data, error, refetch } = useQuery(paidFeatureQuery(type))
  const [price, setPrice] = useState('')
  const [userId, setUserId] = useState('')
  const refreshes = [[`${path}/stats`]]
  const pricing = useApiAction((amount: number) => askApi('PUT', `${path}/pricing`, { price: amount }), {
    refreshes,
    done: 'تم تحديث السعر',
    failed: told,
    then: () => setPrice(''),
  })
  const granting = useApiAction((id: string) => askApi('POST', `${path}/grant`, { userId: id }), {
    refreshes,
    done: (_, id) => `تم منح الميزة للمستخدم ${id}`,
    failed: told,
    then: () => setUserId(''),
  })
  const revoking = useApiAction((id: string) => askApi('POST', `${path}/revoke`, { userId: id }), {
    refreshes,
    done: 'تم سحب الميزة',
    failed: told,
  })
  const setNewPrice = () => {
    const amount = Number(price)
    if (Number.isFinite(amount) && amount >= 0) pricing.run(Math.round(amount * 100) / 100)
    else toast({ ...failed, description: 'السعر غير صالح' })
  }
  return (
    <Card>
      <CardHeader>
        <CardTitle>{title}</CardTitle>
        <CardDescription>{description}</CardDescription>
      </CardHeader>
      <CardContent className="flex flex-col gap-4">
        {data === undefined && error && <QueryErrorState compact error={error} onRetry={() => void refetch()} />}
        <div className="grid grid-cols-2 gap-3">
          <StatTile label="مفعّلين" value={data?.count ?? '–'} />
          <StatTile label="السعر" value={data?.price ?? '—'} />
        </div>
        <form
          className="flex items-end gap-2"
          onSubmit={(event) => {
            event.preventDefault()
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
          <Button type="submit" loading={pricing.isPending} disabled={price.trim() === ''} data-testid={`button-${type}-price`}>
            تحديث
          </Button>
        </form>
        <UserIdRow
          id={`${type}-grant`}
          button="منح"
          value={userId}
          onValueChange={setUserId}
          isBusy={granting.isPending}
          onSend={granting.run}
        />
        {data && data.users.length > 0 && (
          <ul className="flex max-h-56 flex-col divide-y overflow-y-auto" tabIndex={0} aria-label={title}>
            {data.users.map(({ userId: id, name, grantedBy }) => (
              <li key={id} className="flex items-center gap-2 text-sm">
                <bdi className="min-w-0 flex-1 truncate">{name}</bdi>
                <Badge variant="outline">{grantedBy}</Badge>
                <Button
                  variant="ghost"
                  size="icon"
                  aria-label={`سحب الميزة من ${name}`}
                  loading={revoking.pendingInput === id}
                  disabled={revoking.isPending}
                  onClick={() => revoking.run(id)}
                >
                  <X />
                </Button>
              </li>
            ))}
          </ul>
        )}
      </CardContent>
    </Card>
  )
}

function PinResetCard() {
  const [userId, setUserId] = useState('')
  const [isAsked, ask] = useState(false)
  const reset = useApiAction((id: string) => askApi('POST', `${CHAT}/pin/reset`, { userId: id }), {
    done: (_, id) => `تم إعادة تعيين PIN للمستخدم ${id}`,
    failed: told,
    then: () => {
      setUserId('')
      ask(false)
    },
  })
  return (
    <Card>
      <CardHeader>
        <CardTitle>🔐 إدارة رموز PIN</CardTitle>
        <CardDescription>إعادة تعيين PIN للمستخدمين عند الحاجة</CardDescription>
      </CardHeader>
      <CardContent className="flex flex-col gap-4 text-sm">
        <p>يمكنك إعادة تعيين رمز PIN للمستخدم في حال نسيانه. سيتم إزالة PIN تماماً.</p>
        <UserIdRow
          id="pin-reset"
          button="إعادة تعيين"
          value={userId}
          onValueChange={setUserId}
          isBusy={reset.isPending}
          isDestructive
          onSend={() => ask(true)}
        />
        <p className="text-muted-foreground">
          ⚠️ إعادة التعيين ستزيل حماية PIN من محادثات المستخدم. استخدم فقط عندما يطلب المستخدم ذلك عبر الدعم الفني.
        </p>
        <ConfirmDialog
          open={isAsked}
          title="إعادة تعيين PIN"
          description={`سيتم إزالة رمز PIN للمستخدم ${userId}. هل أنت متأكد؟`}
          confirmLabel="تأكيد"
          cancelLabel="إلغاء"
          loading={reset.isPending}
          onConfirm={() => reset.run(userId.trim())}
          onCancel={() => ask(false)}
        />
      </CardContent>
    </Card>
  )
}

function SupportMediaCard() {
  const path = `${SUPPORT}/media-settings`
  const { data, error, refetch } = useQuery(mediaSettingsQuery)
  const [userId, setUserId] = useState('')
  const refreshes = [[path]]
  const switching = useApiAction((enabled: boolean) => askApi('PUT', `${path}/global`, { enabled }), {
    refreshes,
    done: (_, enabled) => (enabled ? 'تم تفعيل وسائط الدعم' : 'تم تعطيل وسائط الدعم'),
    failed: told,
  })
  const blocking = useApiAction((id: string) => askApi('POST', `${path}/block-user`, { userId: id }), {
    refreshes,
    done: (_, id) => `تم حظر الوسائط للمستخدم ${id}`,
    failed: told,
    then: () => setUserId(''),
  })
  const lifting = useApiAction((id: string) => askApi('POST', `${path}/unblock-user`, { userId: id }), {
    refreshes,
    done: 'تم إلغاء الحظر',
    failed: told,
  })
  return (
    <Card>
      <CardHeader>
        <CardTitle>📎 وسائط دردشة الدعم</CardTitle>
        <CardDescription>التحكم في إرسال الوسائط (صور، فيديو، ملفات) في دردشة الدعم الفني</CardDescription>
      </CardHeader>
      <CardContent className="flex flex-col gap-4">
        {data === undefined && error && <QueryErrorState compact error={error} onRetry={() => void refetch()} />}
        {data && (
          <>
            <SwitchRow
              label="تفعيل الوسائط عالمياً"
              description="السماح لجميع المستخدمين بإرسال وسائط في الدعم"
              checked={switching.pendingInput ?? data.isEnabled}
              disabled={switching.isPending}
              onChange={switching.run}
              testId="switch-support-media"
            />
            <UserIdRow
              id="media-block"
              button="حظر"
              value={userId}
              onValueChange={setUserId}
              isBusy={blocking.isPending}
              isDestructive
              onSend={blocking.run}
            />
            {data.blocked.length > 0 && (
              <div className="flex flex-col gap-1 text-sm">
                <p className="font-medium">المستخدمون المحظورون ({data.blocked.length})</p>
                <ul className="flex max-h-56 flex-col divide-y overflow-y-auto">
                  {data.blocked.map(({ id, name }) => (
                    <li key={id} className="flex items-center justify-between gap-2">
                      <bdi>{name}</bdi>
                      <Button
                        variant="ghost"
                        size="icon"
                        aria-label={`إلغاء حظر ${name}`}
                        disabled={lifting.isPending}
                        onClick={() => lifting.run(id)}
                      >
                        <X />
                      </Button>
                    </li>
                  ))}
                </ul>
              </div>
            )}
          </>
        )}
        <p className="text-sm text-muted-foreground">💡 يمكن للمشرف إرسال وسائط دائماً. هذا التحكم يخص المستخدمين فقط.</p>
      </CardContent>
    </Card>
  )
}
