import { lastRead } from '@/core/api/last-read'
import { AccountFormRow } from '@/core/parts/account-form-row'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { TextFormRow } from '@/core/parts/text-form-row'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Card, CardContent, CardDescription, CardHeader, CardTitle } from '@/kit/card'
import { staysAsSent } from '@/kit/form'
import { FormRow } from '@/kit/form-row'
import { Money } from '@/kit/money'
import { Notice } from '@/kit/notice'
import { Select } from '@/kit/select'
import { Skeleton } from '@/kit/skeleton'
import { Textarea } from '@/kit/textarea'
import { WrittenText } from '@/kit/written-text'
import { OptionName } from '@/trading/offers/offer-parts'
import type { FreezeProgramOption, FreezeRequest } from '@/trading/settings/freeze-records'
import { freezeRequestsId, type FreezeState } from '@/trading/settings/use-freeze-requests'
import { OwnAccountId } from '@/wallet/own-account-id'
import { SumFormRow } from '@/wallet/sum-form-row'
import { PaymentInstructions } from '@/wallet/use-deposit-kind'

export function FreezeProgram({ freeze }: { freeze: FreezeState }) {
  const { localized } = useI18n()
  const { options, accounts } = freeze
  return (
    <div className="flex flex-col gap-4">
      <Card>
        <CardHeader>
          <CardTitle>{localized('Request Balance Freeze', 'طلب تجميد رصيد')}</CardTitle>
          <CardDescription>
            {localized(
              'Submit a freeze request to speed up release time for completed buy trades.',
              'أرسل طلب تجميد لتسريع وقت تحرير صفقات الشراء المكتملة.',
            )}
          </CardDescription>
        </CardHeader>
        <CardContent>
          {options.isPending || accounts.isPending ? (
            <Skeleton className="h-60 rounded-md" />
          ) : !options.data ? (
            <QueryErrorState compact error={options.error} onRetry={() => void options.refetch()} />
          ) : freeze.option ? (
            <RequestForm freeze={freeze} option={freeze.option} />
          ) : (
            <p className="rounded-md border border-dashed p-4 text-sm text-muted-foreground">
              {localized('Freeze program is currently unavailable.', 'برنامج التجميد غير متاح حاليًا.')}
            </p>
          )}
        </CardContent>
      </Card>
      <Requests requests={freeze.requests} />
    </div>
  )
}

function RequestForm({ freeze, option }: { freeze: FreezeState; option: FreezeProgramOption }) {
  const { t, localized } = useI18n()
  const { form, change, method, accounts } = freeze
  const catalogue = lastRead(accounts)
  return (
    <div className="flex flex-col gap-4" {...staysAsSent(freeze.isSubmitting)}>
      <div className="grid grid-cols-1 gap-4 sm:grid-cols-2">
        <FormRow label={t('p2p.currency')} htmlFor="freeze-currency">
          <Select
            id="freeze-currency"
            value={option.currencyCode}
            onValueChange={(currencyCode) => change({ currencyCode, methodId: '' })}
            options={(freeze.options.data ?? []).map(({ currencyCode }) => ({ value: currencyCode, label: currencyCode }))}
            triggerTestId="select-freeze-currency-user"
          />
        </FormRow>
        <FormRow label={t('p2p.paymentMethod')} htmlFor="freeze-method">
          <Select
            id="freeze-method"
            value={method?.methodId ?? ''}
            onValueChange={(methodId) => change({ methodId })}
            placeholder={localized('Select method', 'اختر الطريقة')}
            options={option.methods.map(({ methodId, methodName, countryCode }) => ({
              value: methodId,
              label: <OptionName>{`${methodName} (${countryCode})`}</OptionName>,
            }))}
            triggerTestId="select-freeze-method-user"
          />
        </FormRow>
        <div className="sm:col-span-2">
          {catalogue ? (
            <Notice title={localized('Pay the amount first: it is not taken from your balance.', 'ادفع المبلغ أولًا: لا يُخصم من رصيدك.')}>
              <PaymentInstructions account={catalogue.find(({ id, isOpen }) => isOpen && id === method?.methodId)} />
              <OwnAccountId />
            </Notice>
          ) : (
            <QueryErrorState compact error={accounts.error} onRetry={() => void accounts.refetch()} />
          )}
        </div>
        <SumFormRow
          id="freeze-amount"
          label={t('common.amount')}
          value={form.amount}
          onValueChange={(amount) => change({ amount })}
          currency={option.currencyCode}
          reading={{ decimals: 8 }}
          data-testid="input-freeze-request-amount"
        />
        <TextFormRow
          id="freeze-payer"
          label={localized('Payer Name (optional)', 'اسم الدافع (اختياري)')}
          value={form.payerName}
          onValueChange={(payerName) => change({ payerName })}
          data-testid="input-freeze-request-payer-name"
        />
        <AccountFormRow
          id="freeze-reference"
          label={localized('Payment Reference (optional)', 'مرجع الدفع (اختياري)')}
          value={form.paymentReference}
          onValueChange={(paymentReference) => change({ paymentReference })}
          data-testid="input-freeze-request-reference"
        />
      </div>
      <Notice>
        <p>
          {localized('Benefit rate:', 'نسبة الفائدة:')} <bdi>{option.benefitRatePercent}%</bdi>
        </p>
        <p>
          {localized('Minimum amount:', 'الحد الأدنى:')} <Money>{`${option.minAmount} ${option.currencyCode}`}</Money>
        </p>
        {option.maxAmount && (
          <p>
            {localized('Maximum amount:', 'الحد الأقصى:')} <Money>{`${option.maxAmount} ${option.currencyCode}`}</Money>
          </p>
        )}
        <p>
          {localized('Base freeze reduction:', 'تخفيض التجميد الأساسي:')} <bdi>{option.baseReductionPercent}%</bdi>
        </p>
      </Notice>
      <FormRow label={localized('Additional Note (optional)', 'ملاحظة إضافية (اختياري)')} htmlFor="freeze-note">
        <Textarea
          id="freeze-note"
          dir="auto"
          rows={3}
          value={form.requestNote}
          onChange={(event) => change({ requestNote: event.target.value })}
          data-testid="textarea-freeze-request-note"
        />
      </FormRow>
      <Button
        className="sm:self-end"
        loading={freeze.isSubmitting}
        disabled={!freeze.canSubmit}
        onClick={freeze.submit}
        data-testid="button-submit-freeze-request"
      >
        {freeze.isSubmitting ? t('p2p.dispute.submitting') : localized('Submit Freeze Request', 'إرسال طلب التجميد')}{' '}
        {freeze.canSubmit && <Money>{`${form.amount.trim()} ${option.currencyCode}`}</Money>}
      </Button>
    </div>
  )
}

function Requests({ requests: { data, error, isPending, refetch } }: Pick<FreezeState, 'requests'>) {
  const { localized } = useI18n()
  return (
    <Card id={freezeRequestsId}>
      <CardHeader>
        <CardTitle>{localized('Your Freeze Requests', 'طلبات التجميد الخاصة بك')}</CardTitle>
        <CardDescription>
          {localized(
            'Review status, active amounts, and expected benefit impact.',
            'راجع الحالة والمبالغ النشطة والفائدة المتوقعة.',
          )}
        </CardDescription>
      </CardHeader>
      <CardContent className="flex flex-col gap-4">
        {isPending && <Skeleton className="h-24 rounded-md" />}
        {!isPending && !data && <QueryErrorState compact error={error} onRetry={() => void refetch()} />}
        {data && data.summary.length > 0 && (
          <div className="grid gap-3 sm:grid-cols-2 lg:grid-cols-3">
            {data.summary.map((entry) => (
              <div key={entry.currencyCode} className="rounded-md bg-muted p-3 text-sm">
                <p className="font-semibold">{entry.currencyCode}</p>
                <p>
                  {localized('Active remaining:', 'المتبقي النشط:')} <Money>{entry.activeRemainingAmount}</Money>
                </p>
                <p>
                  {localized('Estimated monthly benefit:', 'الفائدة الشهرية المتوقعة:')}{' '}
                  <Money>{entry.estimatedMonthlyBenefit}</Money>
                </p>
              </div>
            ))}
          </div>
        )}
        {data?.requests.length === 0 && (
          <p className="text-sm text-muted-foreground">{localized('No freeze requests yet.', 'لا توجد طلبات تجميد بعد.')}</p>
        )}
        {data && data.requests.length > 0 && (
          <div className="divide-y">
            {data.requests.map((request) => (
              <RequestEntry key={request.id} request={request} />
            ))}
          </div>
        )}
      </CardContent>
    </Card>
  )
}

const statusLooks = new Map<string, 'default' | 'secondary'>([
  ['approved', 'default'],
  ['pending', 'secondary'],
])

function RequestEntry({ request }: { request: FreezeRequest }) {
  const { localized } = useI18n()
  const look = statusLooks.get(request.status) ?? 'destructive'
  return (
    <div className="flex flex-col gap-1 py-3 text-sm wrap-anywhere" data-testid={`freeze-request-card-${request.id}`}>
      <div className="flex items-center justify-between gap-3">
        <Money className="font-semibold">{`${request.currencyCode} • ${request.amount}`}</Money>
        <Badge variant={look}>{request.status}</Badge>
      </div>
      <p className="text-muted-foreground">
        {localized('Remaining:', 'المتبقي:')} <Money>{request.remainingAmount}</Money> | {localized('Method:', 'الطريقة:')}{' '}
        <bdi>{request.paymentMethodName}</bdi>
      </p>
      {request.adminNote && (
        <p>
          {localized('Admin note:', 'ملاحظة الإدارة:')}{' '}
          <bdi>
            <WrittenText>{request.adminNote}</WrittenText>
          </bdi>
        </p>
      )}
      {request.rejectionReason && (
        <p className="text-destructive-text">
          {localized('Rejection reason:', 'سبب الرفض:')}{' '}
          <bdi>
            <WrittenText>{request.rejectionReason}</WrittenText>
          </bdi>
        </p>
      )}
    </div>
  )
}
