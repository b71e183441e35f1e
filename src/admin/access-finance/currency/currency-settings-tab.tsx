import { useQuery } from '@tanstack/react-query'
import type { ComponentProps } from 'react'
import {
  currencySettingsQuery,
  currencyStatsQuery,
  playGiftPolicyQuery,
  type ProjectCurrencySettings,
  type SwitchSetting,
  type TextSetting,
} from '@/admin/access-finance/currency/currency-reads'
import { DepositCurrenciesCard } from '@/admin/access-finance/currency/deposit-currencies-card'
import { fractionOf, percentOf } from '@/admin/shared/percent'
import { SavedField } from '@/admin/shared/saved-field'
import { SavedSelect } from '@/admin/shared/saved-select'
import { SavedSwitch } from '@/admin/shared/saved-switch'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { formatUsd } from '@/core/money/money'
import { ProjectCurrencySymbol } from '@/core/money/project-currency'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { SettingsGroup } from '@/core/parts/settings-card'
import { PERCENT } from '@/core/helpers/typed-number'
import { Button } from '@/kit/button'
import { TitledCard } from '@/kit/card'
import { FormRow } from '@/kit/form-row'

const saveSetting = (part: Partial<ProjectCurrencySettings>) => askApi('PUT', '/api/admin/project-currency/settings', part)
const saved = {
  refreshes: [currencySettingsQuery.queryKey],
  done: 'Settings updated successfully',
  failed: { title: 'Failed to update settings' },
}

interface SettingsProps {
  settings: ProjectCurrencySettings
}

type SettingProps = SettingsProps &
  Pick<ComponentProps<typeof SavedField>, 'id' | 'label' | 'hint' | 'kind'> & { name: TextSetting }

function Setting({ settings, name, ...field }: SettingProps) {
  return (
    <SavedField
      value={settings[name]}
      save={(text) => saveSetting({ [name]: text })}
      data-testid={`input-${field.id}`}
      {...saved}
      {...field}
    />
  )
}

interface SettingSwitchProps extends SettingsProps {
  name: SwitchSetting
  label: string
  description: string
  testId: string
}

const SettingSwitch = ({ settings, name, ...row }: SettingSwitchProps) => (
  <SavedSwitch isOn={settings[name]} save={(value) => saveSetting({ [name]: value })} {...saved} {...row} />
)

const approvalModes = [
  { value: 'automatic', label: 'Automatic (Instant)' },
  { value: 'manual', label: 'Manual (Requires Admin)' },
]

/** Each setting is saved by itself. */
export function CurrencySettingsTab({ settings }: SettingsProps) {
  const { data: stats } = useQuery(currencyStatsQuery)
  return (
    <div className="grid items-start gap-4 lg:grid-cols-2 xl:grid-cols-3">
      <TitledCard title="Currency Configuration" description="Basic currency settings and branding">
        <SettingSwitch
          settings={settings}
          name="isActive"
          label="Currency Active"
          description="Enable/disable project currency"
          testId="switch-currency-active"
        />
        <Setting settings={settings} name="currencyName" id="currency-name" label="Currency Name" />
        <Setting settings={settings} name="currencySymbol" id="currency-symbol" label="Currency Symbol" />
        <Setting
          settings={settings}
          name="exchangeRate"
          id="exchange-rate"
          kind="number"
          label={
            <>
              Exchange Rate (1 USD = X <ProjectCurrencySymbol />)
            </>
          }
        />
        <FormRow
          label="Approval Mode"
          htmlFor="approval-mode"
          hint={
            settings.approvalMode === 'manual'
              ? 'All conversions require admin approval before crediting'
              : 'Conversions are processed instantly without admin review'
          }
        >
          <SavedSelect
            id="approval-mode"
            value={settings.approvalMode}
            save={(approvalMode) => saveSetting({ approvalMode })}
            {...saved}
            options={approvalModes}
            triggerTestId="select-approval-mode"
          />
        </FormRow>
      </TitledCard>
      <TitledCard title="Conversion Limits" description="Set limits for currency conversions">
        <Setting
          settings={settings}
          name="minConversionAmount"
          id="min-conversion"
          kind="number"
          label="Minimum Conversion (USD)"
        />
        <Setting
          settings={settings}
          name="maxConversionAmount"
          id="max-conversion"
          kind="number"
          label="Maximum Conversion (USD)"
        />
        <Setting
          settings={settings}
          name="dailyConversionLimitPerUser"
          id="daily-user-limit"
          kind="number"
          label="Daily Limit per User (USD)"
        />
        <Setting
          settings={settings}
          name="dailyConversionLimitPlatform"
          id="daily-platform-limit"
          kind="number"
          label="Daily Platform Limit (USD)"
          hint={`Today's total: ${stats ? formatUsd(stats.dailyConversionTotal) : '–'}`}
        />
        <SavedField
          id="commission-rate"
          data-testid="input-commission-rate"
          kind="number"
          label="Commission Rate (%)"
          range={PERCENT}
          hint="Fee charged on conversions (deducted from converted amount)"
          value={percentOf(settings.conversionCommissionRate, 1)}
          save={(percent) => saveSetting({ conversionCommissionRate: fractionOf(percent) })}
          {...saved}
        />
      </TitledCard>
      <TitledCard title="Usage Settings" description="Configure where project currency can be used">
        <PlayGiftPolicy />
        <SettingSwitch
          settings={settings}
          name="useInGames"
          label="Use in Games"
          description="Allow using project currency for game entries"
          testId="switch-use-in-games"
        />
        <SettingSwitch
          settings={settings}
          name="useInP2P"
          label="Use in P2P Trading"
          description="Allow using project currency in P2P trades"
          testId="switch-use-in-p2p"
        />
        <SettingSwitch
          settings={settings}
          name="allowEarnedBalance"
          label="Allow Earned Balance"
          description="Users can earn currency through activities"
          testId="switch-allow-earned"
        />
      </TitledCard>
      <DepositCurrenciesCard />
    </div>
  )
}

function PlayGiftPolicy() {
  const { data: isLocked, error, refetch } = useQuery(playGiftPolicyQuery)
  const enforcement = useApiAction(
    () => askApi('PUT', '/api/admin/project-currency/play-gift-policy', { mode: 'project_only' }),
    {
      refreshes: [playGiftPolicyQuery.queryKey],
      done: { title: 'Policy enforced', description: 'Games and gift purchases are locked to project currency only.' },
      failed: { title: 'Failed to update policy' },
    },
  )
  return (
    <SettingsGroup
      framed
      title="Gameplay & Gifts Currency Mode"
      description="Gameplay and gift purchases are locked to project currency only."
    >
      <div className="flex flex-wrap gap-2">
        <Button
          size="sm"
          loading={enforcement.isBusy}
          onClick={() => enforcement.run()}
          data-testid="button-project-only-play-gifts"
        >
          Project Currency Only
        </Button>
        <Button size="sm" variant="outline" disabled data-testid="button-mixed-play-gifts-disabled">
          Mixed Mode Disabled
        </Button>
      </div>
      {error && isLocked === undefined ? (
        <QueryErrorState compact error={error} onRetry={() => void refetch()} />
      ) : (
        <p className="text-xs text-muted-foreground">Current mode: Project only {isLocked && '(locked)'}</p>
      )}
    </SettingsGroup>
  )
}
