import type { ApiActionOptions } from '@/core/actions/use-api-action'

type Done<Input> = ApiActionOptions<Input, unknown>['done']

/** The settings of a page that save themselves share one message, which says the last: four in a row would cover others. */
export function savedNotice<Input>(done: Done<Input>): Done<Input> {
  return (answer, input) => {
    const notice = typeof done === 'function' ? done(answer, input) : done
    return notice ? { of: savedNotice, ...(typeof notice === 'string' ? { title: notice } : notice) } : null
  }
}
