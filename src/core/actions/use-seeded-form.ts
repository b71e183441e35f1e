import { useState } from 'react'
import { NotSent, RequestFailure } from '@/core/api/request-failure'
import { isUnclear, unclearText } from '@/core/helpers/typed-number'
import { useI18n } from '@/core/translation/i18n-provider'

const gone = ['This record is gone. Please load the page again.', 'لم يعد هذا السجل موجوداً. يُرجى إعادة تحميل الصفحة.'] as const

/** Reads a query once more, past every copy; a failure is thrown. */
export async function readAgain<Data>({
  refetch,
}: {
  refetch: (options: { throwOnError: true }) => Promise<{ data?: Data }>
}): Promise<Data | undefined> {
  return (await refetch({ throwOnError: true })).data
}

/**
 * A record's form: what was typed stands over the newest read, and everything else follows it.
 * Before the first read there is nothing to show and nothing to save.
 */
export function useSeededForm<Values extends object>(read: Values | undefined, readNewest?: () => Promise<Values | undefined>) {
  const { localized } = useI18n()
  const [changes, setChanges] = useState<Partial<Values>>({})
  return {
    values: read && { ...read, ...changes },
    changes,
    change: (part: Partial<Values>) => setChanges((held) => ({ ...held, ...part })),
    /** Forgets what was typed; with the values of a save only those, and not what was typed since. */
    reset: (sent?: Partial<Values>) => {
      const isSent = ([name, value]: [string, unknown]) => sent === undefined || sent[name as keyof Values] === value
      setChanges((held) => Object.fromEntries(Object.entries(held).filter((entry) => !isSent(entry))) as Partial<Values>)
    },
    /** The whole record for a save: what nobody typed is as the server has it now, so that a colleague's change stays. */
    latest: async (): Promise<Values> => {
      const unclear = Object.values(changes).find(isUnclear)
      if (unclear !== undefined) throw new NotSent(localized(...unclearText(unclear)))
      const newest = readNewest === undefined ? read : await readNewest()
      if (newest === undefined) throw new RequestFailure(404, JSON.stringify({ error: localized(...gone) }))
      return { ...newest, ...changes }
    },
  }
}
