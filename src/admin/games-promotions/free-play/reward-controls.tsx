import { useQuery } from '@tanstack/react-query'
import type { ReactNode } from 'react'
import { coins, FREE_PLAY, freePlaySettingsQuery, freePlayStatsQuery } from '@/admin/games-promotions/free-play/free-play-reads'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { NumberFormRow } from '@/core/parts/number-form-row'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { CardSkeleton, SwitchRow } from '@/core/parts/settings-card'
import { PERCENT } from '@/core/helpers/typed-number'
import { readAgain, useSeededForm } from '@/core/actions/use-seeded-form'
import { Button } from '@/kit/button'
import { TitledCard } from '@/kit/card'

const usual: Record<string, string> = {
  daily_bonus_enabled: 'true',
  referral_reward_enabled: 'true',
  daily_bonus_amount: '0.10',
  referral_reward_amount: '5.00',
  referral_reward_rate_percent: '100.00',
}

/** One form for the whole page, whose cards each show a part of it. */
export function useRewardSettings() {
  const settings = useQuery(freePlaySettingsQuery)
  const form = useSeededForm<Record<string, string>>(settings.data, () => readAgain(settings))
  const saving = useApiAction(
    async () => {
      const sent = await form.latest()
      await askApi('PUT', `${FREE_PLAY}/settings`, { settings: sent })
      return sent
    },
    {
      refreshes: [freePlaySettingsQuery.queryKey, freePlayStatsQuery.queryKey],
      done: { title: 'Settings saved', description: 'Free play settings updated successfully.' },
      failed: { title: 'Error', description: 'Failed to update' },
      refreshed: (sent) => form.reset(sent),
    },
  )
  const valueOf = (key: string) => form.values?.[key] ?? usual[key] ?? ''
  const save = () => {
    // Its field may stand on another tab than the button.
    if (Number(valueOf('referral_reward_rate_percent')) > 100) saving.refuse('The referral rate goes from 0 to 100%.', 'Error')
    else saving.run()
  }
  return { settings, form, saving, save, valueOf }
}

type RewardSettings = ReturnType<typeof useRewardSettings>

interface ControlsCardProps {
  controls: RewardSettings
  title: string
  description?: string
  save: string
  children: ReactNode
}

function ControlsCard({ controls, title, description, save, children }: ControlsCardProps) {
  const { settings, saving } = controls
  return (
    <TitledCard title={title} description={description}>
      {settings.data === undefined && settings.error && (
        <QueryErrorState compact error={settings.error} onRetry={() => void settings.refetch()} />
      )}
      {settings.isPending && <CardSkeleton rows={2} className="h-23" />}
      {settings.data && (
        <>
          {children}
          <Button className="self-start" loading={saving.isSending} onClick={controls.save}>
            {saving.isSending ? 'Saving...' : save}
          </Button>
        </>
      )}
    </TitledCard>
  )
}

function SettingSwitch({
  controls,
  name,
  ...row
}: {
  controls: RewardSettings
  name: string
  label: string
  description: string
}) {
  const isOn = controls.valueOf(name) === 'true'
  return (
    <SwitchRow
      checked={isOn}
      onChange={() => controls.form.change({ [name]: String(!isOn) })}
      testId={`switch-${name}`}
      {...row}
    />
  )
}

function SettingNumber({ controls, name, label }: { controls: RewardSettings; name: string; label: string }) {
  return (
    <NumberFormRow
      id={name}
      label={label}
      range={name.endsWith('percent') ? PERCENT : undefined}
      value={controls.valueOf(name)}
      onValueChange={(text) => controls.form.change({ [name]: text })}
      data-testid={`input-${name}`}
    />
  )
}

export function DailyControls({ controls }: { controls: RewardSettings }) {
  return (
    <ControlsCard controls={controls} title="Daily Rewards Controls" save="Save Daily Controls">
      <SettingSwitch
        controls={controls}
        name="daily_bonus_enabled"
        label="Daily Bonus Enabled"
        description="Allow users to claim daily bonus"
      />
      <SettingNumber controls={controls} name="daily_bonus_amount" label="Daily Reward Amount (Project Coins)" />
    </ControlsCard>
  )
}

export function ReferralControls({ controls }: { controls: RewardSettings }) {
  const figure = (key: string) => Number(controls.valueOf(key)) || 0
  const reward = (figure('referral_reward_amount') * figure('referral_reward_rate_percent')) / 100
  return (
    <ControlsCard
      controls={controls}
      title="Referral Controls"
      description="Configure referral rewards in project currency and adjust the referral profit rate (%) from one place."
      save="Save Referral Controls"
    >
      <SettingSwitch
        controls={controls}
        name="referral_reward_enabled"
        label="Referral Rewards Enabled"
        description="Allow referral bonus crediting"
      />
      <div className="grid gap-4 sm:grid-cols-2">
        <SettingNumber controls={controls} name="referral_reward_amount" label="Base Reward Amount (Project Coins)" />
        <SettingNumber controls={controls} name="referral_reward_rate_percent" label="Referral Rate (%)" />
      </div>
      <p className="text-sm text-muted-foreground">
        Effective reward per successful referral: <strong className="text-foreground">{coins(reward)}</strong>
      </p>
    </ControlsCard>
  )
}
