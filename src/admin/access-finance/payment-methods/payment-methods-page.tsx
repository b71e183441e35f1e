import { useQuery } from '@tanstack/react-query'
import { CreditCard, Plus } from 'lucide-react'
import { useState } from 'react'
import { BulkBar, SelectAll } from '@/admin/access-finance/payment-methods/bulk-bar'
import { MethodEditor } from '@/admin/access-finance/payment-methods/method-editor'
import {
  adminMethodsQuery,
  methodKeys,
  methodType,
  type PaymentMethod,
} from '@/admin/access-finance/payment-methods/method-records'
import { EditAndDelete } from '@/admin/shared/edit-and-delete'
import { RecordDialog } from '@/admin/shared/record-dialog'
import { SavedSwitch } from '@/admin/shared/saved-switch'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { safeExternalUrl } from '@/core/links/external-links'
import { ConfirmDialog } from '@/core/parts/confirm-dialog'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { useI18n } from '@/core/translation/i18n-provider'
import { isolated } from '@/core/translation/isolated'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Checkbox } from '@/kit/checkbox'
import { type Column, DataTable } from '@/kit/data-table'
import { Money } from '@/kit/money'
import { Page, PageHeader, Section } from '@/kit/page'
import { EmptyPanel } from '@/kit/states'

function MethodIcon({ method: { name, type, iconUrl } }: { method: PaymentMethod }) {
  const { icon: Icon } = methodType(type)
  const address = safeExternalUrl(iconUrl)
  return address ? (
    <img src={address} alt={name} loading="lazy" className="size-9 rounded-md bg-muted object-contain" />
  ) : (
    <span className="flex size-9 items-center justify-center rounded-md bg-primary/12 text-primary-text">
      <Icon className="size-5" aria-hidden />
    </span>
  )
}

interface FieldSwitchProps {
  method: PaymentMethod
  field: 'isActive' | 'isWithdrawalEnabled'
  label: string
  testId: string
}

const FieldSwitch = ({ method, field, label, testId }: FieldSwitchProps) => (
  <SavedSwitch
    isBare
    label={`${label}: ${method.name}`}
    isOn={method[field]}
    save={(next) => askApi('PATCH', apiPath`/api/admin/payment-methods/${method.id}`, { [field]: next })}
    refreshes={methodKeys}
    testId={`${testId}-${method.id}`}
  />
)

const columns: Column<PaymentMethod>[] = [
  { label: 'Icon', cell: (method) => <MethodIcon method={method} />, phone: 'hidden' },
  { label: 'Name', cell: ({ name }) => <bdi className="font-medium">{name}</bdi>, phone: 'title' },
  { label: 'Type', cell: ({ type }) => <Badge variant="secondary">{methodType(type).label}</Badge> },
  { label: 'Limits', cell: ({ minAmount, maxAmount }) => <Money>{`$${minAmount} - $${maxAmount}`}</Money>, phone: 'text' },
  { label: 'Country', cell: ({ countryCode }) => <Badge variant="outline">{countryCode}</Badge>, phone: 'text' },
  {
    label: 'Withdrawals',
    cell: (method) => (
      <FieldSwitch method={method} field="isWithdrawalEnabled" label="Withdrawals" testId="switch-withdrawal-enabled" />
    ),
  },
  {
    label: 'Status',
    cell: (method) => <FieldSwitch method={method} field="isActive" label="Active" testId="switch-toggle" />,
    phone: 'end',
  },
  { label: 'Order', cell: ({ sortOrder }) => sortOrder, align: 'end' },
]

/** The ways to pay in and out that players choose from. */
export default function PaymentMethodsPage() {
  const { t, textOr } = useI18n()
  const { data, error, isPending, refetch } = useQuery(adminMethodsQuery)
  const [edited, setEdited] = useState<{ method: PaymentMethod | null } | null>(null)
  const [doomedId, setDoomedId] = useState<string | null>(null)
  const [chosen, setChosen] = useState<readonly string[]>([])
  const methods = data ?? []
  // What is no longer listed is no longer selected.
  const selected = chosen.filter((id) => methods.some((method) => method.id === id))
  const selectAll = (all: boolean) => setChosen(all ? methods.map(({ id }) => id) : [])
  const deletion = useApiAction(
    (id: string) => askApi('DELETE', apiPath`/api/admin/payment-methods/${id}`).finally(() => setDoomedId(null)),
    {
      refreshes: methodKeys,
      done: { title: 'Success', description: 'Payment method deleted' },
    },
  )
  const add = () => setEdited({ method: null })
  const selection: Column<PaymentMethod> = {
    id: 'selection',
    label: '',
    head: (
      <SelectAll
        selected={selected.length}
        listed={methods.length}
        onSelectAll={selectAll}
        testId="checkbox-select-all-payment-methods-header"
      />
    ),
    cell: ({ id, name }) => (
      <Checkbox
        checked={selected.includes(id)}
        onCheckedChange={(checked) => setChosen(checked ? [...selected, id] : selected.filter((other) => other !== id))}
        aria-label={`Select ${name}`}
        data-testid={`checkbox-select-payment-method-${id}`}
      />
    ),
    phone: 'start',
  }
  return (
    <Page width="wide" lang="en">
      <PageHeader
        title="Payment Methods"
        description="Manage payment methods for deposits and withdrawals"
        actions={
          <Button disabled={data === undefined} onClick={add} data-testid="button-add-payment-method">
            <Plus aria-hidden /> Add Payment Method
          </Button>
        }
      />
      <Section
        title="Active Payment Methods"
        description="Configure method availability and which ones users can select in withdrawal requests"
      >
        {methods.length > 0 && <BulkBar ids={selected} listed={methods.length} onSelectAll={selectAll} />}
        <DataTable
          label="Payment Methods"
          columns={[selection, ...columns]}
          items={methods}
          keyOf={({ id }) => id}
          loading={isPending}
          error={error && !data && <QueryErrorState error={error} onRetry={() => void refetch()} />}
          empty={
            <EmptyPanel
              icon={CreditCard}
              title="No payment methods configured"
              action={{ label: 'Add First Payment Method', onClick: add }}
            />
          }
          rowTestId={({ id }) => `row-payment-method-${id}`}
          actions={(method) => (
            <EditAndDelete
              name={method.name}
              testId={method.id}
              onEdit={() => setEdited({ method })}
              onDelete={() => setDoomedId(method.id)}
            />
          )}
        />
      </Section>
      <RecordDialog
        record={edited}
        keyOf={({ method }) => method?.id ?? 'new'}
        onClose={() => setEdited(null)}
        title={({ method }) => (method ? 'Edit Payment Method' : 'Add Payment Method')}
        description="Configure a payment method for deposit and withdrawal flows"
      >
        {({ method }) => <MethodEditor method={method} onClose={() => setEdited(null)} />}
      </RecordDialog>
      <ConfirmDialog
        open={doomedId !== null}
        variant="destructive"
        title={textOr('admin.payments.deleteTitle', 'Delete Payment Method')}
        description={`${isolated(methods.find(({ id }) => id === doomedId)?.name ?? '')}. ${textOr(
          'admin.payments.deleteDescription',
          'Are you sure you want to delete this payment method? This action cannot be undone.',
        )}`}
        confirmLabel={t('common.delete')}
        loading={deletion.isSending}
        onConfirm={() => doomedId !== null && deletion.run(doomedId)}
        onCancel={() => setDoomedId(null)}
      />
    </Page>
  )
}
