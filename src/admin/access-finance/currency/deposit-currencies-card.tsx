import { useQuery } from '@tanstack/react-query'
import { type DepositFxCurrency, depositCurrenciesQuery } from '@/admin/access-finance/currency/currency-reads'
import { SavedField } from '@/admin/shared/saved-field'
import { SavedSwitch } from '@/admin/shared/saved-switch'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { near } from '@/core/helpers/typed-number'
import { Badge } from '@/kit/badge'
import { Card, CardContent, CardDescription, CardHeader, CardTitle } from '@/kit/card'
import { type Column, DataTable } from '@/kit/data-table'

const saveCurrency = (code: string, part: { exchangeRate: string } | { isActive: boolean }) =>
  askApi('PUT', apiPath`/api/admin/project-currency/deposit-fx-currencies/${code}`, part)

const saved = {
  refreshes: [depositCurrenciesQuery.queryKey],
  done: 'Deposit FX currency updated',
  failed: { title: 'Failed to update deposit FX currency' },
}

function Rate({ currency: { code, exchangeRate } }: { currency: DepositFxCurrency }) {
  return (
    <span className="flex items-center gap-2">
      <span className="w-28 sm:w-36 [&_label]:sr-only">
        <SavedField
          id={`deposit-fx-rate-${code}`}
          data-testid={`input-deposit-fx-rate-${code}`}
          kind="number"
          label={`Rate of ${code}`}
          range={near(Number(exchangeRate))}
          value={exchangeRate}
          save={(text) => saveCurrency(code, { exchangeRate: text })}
          {...saved}
        />
      </span>
      {code}
    </span>
  )
}

const ActiveSwitch = ({ currency: { code, isActive } }: { currency: DepositFxCurrency }) => (
  <SavedSwitch
    isBare
    label={`${code} active`}
    isOn={isActive}
    save={(next) => saveCurrency(code, { isActive: next })}
    testId={`switch-deposit-fx-active-${code}`}
    {...saved}
  />
)

const columns: Column<DepositFxCurrency>[] = [
  { label: 'Code', cell: ({ code }) => <strong>{code}</strong> },
  { label: 'Name', cell: ({ name }) => name, phone: 'text' },
  { label: 'Rate (1 USD = X)', cell: (currency) => <Rate currency={currency} />, phone: 'end' },
  { label: 'Active', cell: (currency) => <ActiveSwitch currency={currency} />, phone: 'end' },
  {
    label: 'Status',
    cell: ({ isOperational }) => (
      <Badge variant={isOperational ? 'secondary' : 'destructive'}>{isOperational ? 'Operational' : 'Unavailable'}</Badge>
    ),
    phone: 'text',
  },
]

export function DepositCurrenciesCard() {
  const { data, error, isPending, refetch } = useQuery(depositCurrenciesQuery)
  return (
    <Card className="col-span-full">
      <CardHeader>
        <CardTitle>Deposit FX Currencies</CardTitle>
        <CardDescription>
          Manage exchange rates used when converting deposit currencies into USD platform balance.
        </CardDescription>
      </CardHeader>
      <CardContent>
        <DataTable
          label="Deposit FX Currencies"
          columns={columns}
          items={data ?? []}
          keyOf={({ code }) => code}
          loading={isPending}
          error={error && !data && <QueryErrorState error={error} onRetry={() => void refetch()} />}
          empty={<p className="p-6 text-center text-sm text-muted-foreground">No deposit currencies configured.</p>}
          rowTestId={({ code }) => `row-deposit-fx-${code}`}
        />
      </CardContent>
    </Card>
  )
}
