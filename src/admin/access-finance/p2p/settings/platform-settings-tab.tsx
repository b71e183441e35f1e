import { useQuery } from '@tanstack/react-query'
import { CurrencyRules } from '@/admin/access-finance/p2p/settings/currency-rules'
import { FeeCalculator } from '@/admin/access-finance/p2p/settings/fee-calculator'
import {
  feeAnalyticsQuery,
  type NumberRule,
  ruleSaved,
  saveRule,
  type SwitchRule,
  type TradingRules,
  tradingRulesQuery,
} from '@/admin/access-finance/p2p/settings/rule-reads'
import { fractionOf, percentOf } from '@/admin/shared/percent'
import { SavedField } from '@/admin/shared/saved-field'
import { SavedSelect } from '@/admin/shared/saved-select'
import { SavedSwitch } from '@/admin/shared/saved-switch'
import { formatUsd } from '@/core/money/money'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { CardSkeleton, SettingsGroup } from '@/core/parts/settings-card'
import { PERCENT } from '@/core/helpers/typed-number'
import { Badge } from '@/kit/badge'
import { TitledCard } from '@/kit/card'
import { FormRow } from '@/kit/form-row'
import { StatTile, StatTiles } from '@/kit/page'

/** The rules that hold for every trade. Nothing can be changed before it was read. */
export function PlatformSettingsTab() {
  const { data: rules, error, refetch } = useQuery(tradingRulesQuery)
  if (rules === undefined)
    return error ? <QueryErrorState error={error} onRetry={() => void refetch()} /> : <CardSkeleton rows={2} className="h-40" />
  return (
    <div className="flex flex-col gap-4">
      <FeeAnalytics />
      <div className="grid items-start gap-4 lg:grid-cols-2">
        <FeeRules rules={rules} />
        <TradeRules rules={rules} />
      </div>
      <CurrencyRules />
    </div>
  )
}

const badges: Record<string, 'default' | 'destructive'> = {
  completed: 'default',
  cancelled: 'destructive',
  disputed: 'destructive',
}

function FeeAnalytics() {
  const { data, error, refetch } = useQuery(feeAnalyticsQuery)
  const dollars = (amount: number | undefined) => (amount === undefined ? '–' : formatUsd(amount))
  if (error && !data) return <QueryErrorState compact error={error} onRetry={() => void refetch()} />
  return (
    <>
      <StatTiles>
        <StatTile label="Total Fees Collected" value={<span data-testid="text-total-fees">{dollars(data?.totalFees)}</span>} />
        <StatTile label="Total Trade Volume" value={<span data-testid="text-total-volume">{dollars(data?.totalVolume)}</span>} />
        <StatTile label="30-Day Fees" value={<span data-testid="text-30day-fees">{dollars(data?.recentFees)}</span>} />
        <StatTile
          label="Total Completed Trades"
          value={<span data-testid="text-total-trades">{data?.totalTrades ?? '–'}</span>}
        />
      </StatTiles>
      {data && data.byStatus.length > 0 && (
        <TitledCard title="Trades by Status">
          <ul className="flex flex-wrap gap-x-5 gap-y-2">
            {data.byStatus.map(({ status, count }) => (
              <li key={status} className="flex items-center gap-2 text-sm">
                <Badge
                  variant={Object.hasOwn(badges, status) ? badges[status] : 'secondary'}
                  data-testid={`badge-status-${status}`}
                >
                  {status}
                </Badge>
                <span className="tabular font-medium">{count}</span>
              </li>
            ))}
          </ul>
        </TitledCard>
      )}
    </>
  )
}

interface RulesProps {
  rules: TradingRules
}

interface NumberFieldProps extends RulesProps {
  name: NumberRule
  label: string
  id: string
  /** A time, which is 1 or more. */
  isWhole?: boolean
  disabled?: boolean
}

const NumberField = ({ rules, name, id, isWhole = false, ...row }: NumberFieldProps) => (
  <SavedField
    id={id}
    data-testid={`input-${id}`}
    kind="number"
    value={rules[name]}
    isWhole={isWhole}
    // A largest trade of 0 would empty the market.
    fault={(text) => ((isWhole || name === 'maxTradeAmount') && Number(text) < 1 ? 'Enter 1 or more' : undefined)}
    save={(text) => saveRule({ [name]: isWhole ? Number(text) : text })}
    {...ruleSaved}
    {...row}
  />
)

const feeTypes = [
  { value: 'percentage', label: 'Percentage Only' },
  { value: 'fixed', label: 'Fixed Amount Only' },
  { value: 'hybrid', label: 'Percentage + Fixed' },
]

function FeeRules({ rules }: RulesProps) {
  const percent = percentOf(rules.platformFeePercentage)
  return (
    <TitledCard title="Fee Configuration">
      <FormRow label="Fee Type" htmlFor="fee-type">
        <SavedSelect
          id="fee-type"
          value={rules.feeType}
          save={(feeType) => saveRule({ feeType })}
          {...ruleSaved}
          options={feeTypes}
          triggerTestId="select-fee-type"
        />
      </FormRow>
      <div className="grid gap-4 sm:grid-cols-2">
        <SavedField
          id="fee-percentage"
          data-testid="input-fee-percentage"
          kind="number"
          label="Percentage Fee (%)"
          range={PERCENT}
          hint={`${Number(percent).toFixed(2)}% per trade`}
          disabled={rules.feeType === 'fixed'}
          value={percent}
          save={(typed) => saveRule({ platformFeePercentage: Number(fractionOf(typed)).toFixed(4) })}
          {...ruleSaved}
        />
        <NumberField
          rules={rules}
          name="platformFeeFixed"
          id="fee-fixed"
          label="Fixed Fee ($)"
          disabled={rules.feeType === 'percentage'}
        />
        <NumberField rules={rules} name="minFee" id="min-fee" label="Minimum Fee ($)" />
        <SavedField
          id="max-fee"
          data-testid="input-max-fee"
          kind="number"
          mayBeEmpty
          label="Maximum Fee ($)"
          placeholder="No limit"
          value={Number(rules.maxFee) === 0 ? '' : rules.maxFee}
          save={(text) => saveRule({ maxFee: text.trim() === '' ? null : text })}
          {...ruleSaved}
        />
      </div>
      <FeeCalculator />
    </TitledCard>
  )
}

interface RuleSwitchProps extends RulesProps {
  name: SwitchRule
  label: string
  description: string
  testId: string
}

const RuleSwitch = ({ rules, name, ...row }: RuleSwitchProps) => (
  <SavedSwitch isOn={rules[name]} save={(isOn) => saveRule({ [name]: isOn })} {...ruleSaved} {...row} />
)

function TradeRules({ rules }: RulesProps) {
  return (
    <TitledCard title="Trade Limits & Timeouts">
      <div className="grid gap-4 sm:grid-cols-2">
        <NumberField rules={rules} name="minTradeAmount" id="min-trade" label="Min Trade Amount ($)" />
        <NumberField rules={rules} name="maxTradeAmount" id="max-trade" label="Max Trade Amount ($)" />
        <NumberField rules={rules} name="escrowTimeoutHours" id="escrow-timeout" isWhole label="Escrow Timeout (hours)" />
        <NumberField rules={rules} name="paymentTimeoutMinutes" id="payment-timeout" isWhole label="Payment Timeout (minutes)" />
      </div>
      <div className="flex flex-col gap-2">
        <RuleSwitch
          rules={rules}
          name="autoExpireEnabled"
          label="Auto-Expire Trades"
          description="Automatically cancel expired trades"
          testId="switch-auto-expire"
        />
        <RuleSwitch
          rules={rules}
          name="isEnabled"
          label="P2P Trading Enabled"
          description="Enable/disable all P2P trading"
          testId="switch-p2p-enabled"
        />
      </div>
      <SettingsGroup
        title="Verification Requirements"
        description="Control which verification checks are required before users can trade or post P2P ads."
      >
        <RuleSwitch
          rules={rules}
          name="requireIdentityVerification"
          label="Require Identity Verification"
          description="Users must have approved identity verification."
          testId="switch-p2p-require-identity-verification"
        />
        <RuleSwitch
          rules={rules}
          name="requirePhoneVerification"
          label="Require Phone Verification"
          description="Users must verify their phone number."
          testId="switch-p2p-require-phone-verification"
        />
        <RuleSwitch
          rules={rules}
          name="requireEmailVerification"
          label="Require Email Verification"
          description="Users must verify their email address."
          testId="switch-p2p-require-email-verification"
        />
      </SettingsGroup>
    </TitledCard>
  )
}
