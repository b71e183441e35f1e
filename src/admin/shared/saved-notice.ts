import type { ApiActionOptions } from '@/core/actions/use-api-action'

type Done<Input> = ApiActionOptions<Input, unknown>['done']

/** One toast for all settings that save themselves: four changed in a row don't leave a pile of four. */
export function savedNotice<Input>(done: Done<Input>): Done<Input> {
  return (answer, input) => {
    const notice = typeof done === 'function' ? done(answer, input) : done
    return notice ? { of: savedNotice, ...(typeof notice === 'string' ? { title: notice } : notice) } : null
  }
}
