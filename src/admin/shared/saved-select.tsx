import type { ComponentProps } from 'react'
import { savedNotice } from '@/admin/shared/saved-notice'
import { type ApiActionOptions, useApiAction } from '@/core/actions/use-api-action'
import { Select } from '@/kit/select'

type SavedSelectProps = Omit<ComponentProps<typeof Select>, 'onValueChange'> &
  Pick<ApiActionOptions<string, unknown>, 'refreshes' | 'done' | 'failed' | 'lost'> & {
    save: (value: string) => Promise<unknown>
  }

/** A choice that is saved by itself, beside `SavedField` and `SavedSwitch`. */
export function SavedSelect({ value, save, refreshes, done, failed, lost, ...select }: SavedSelectProps) {
  const { run, pendingInput } = useApiAction(save, { refreshes, done: savedNotice(done), failed, lost })
  return <Select value={pendingInput ?? value} onValueChange={run} {...select} />
}
