import type { ReactNode } from 'react'
import { savedNotice } from '@/admin/shared/saved-notice'
import { type ApiActionOptions, useApiAction } from '@/core/actions/use-api-action'
import { SwitchRow } from '@/core/parts/settings-card'
import { Switch } from '@/kit/switch'

interface SwitchSaving extends Pick<ApiActionOptions<boolean, unknown>, 'refreshes' | 'done' | 'failed' | 'lost'> {
  /** As stored. */
  isOn: boolean
  save: (isOn: boolean) => Promise<unknown>
}

/** For whatever switches. It shows what was pressed last; a button whose words change with it waits for `isBusy`. */
export function useSavedSwitch({ isOn, save, done, ...told }: SwitchSaving) {
  const { run, isBusy, pendingInput } = useApiAction(save, { ...told, done: savedNotice(done) })
  return { isOn: pendingInput ?? isOn, isBusy, change: run }
}

type SavedSwitchProps = SwitchSaving & {
  label: string
  description?: ReactNode
  /** Its label is only heard: a column or a heading says it already. */
  isBare?: boolean
  disabled?: boolean
  testId?: string
}

/** A switch that is saved by itself, beside `SavedField`. */
export function SavedSwitch({ label, description, isBare = false, disabled = false, testId, ...saving }: SavedSwitchProps) {
  const { isOn, change } = useSavedSwitch(saving)
  if (isBare)
    return <Switch aria-label={label} checked={isOn} onCheckedChange={change} disabled={disabled} data-testid={testId} />
  return (
    <SwitchRow
      label={label}
      description={description}
      checked={isOn}
      onChange={change}
      disabled={disabled}
      testId={testId}
    />
  )
}
