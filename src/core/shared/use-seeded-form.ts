import { useState } from 'react'
import { RequestFailure } from '@/core/api/request-failure'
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
  /** What a save has stored already, while the page still holds the read from before it. */
  const [stored, setStored] = useState<{ over: Values | undefined; part: Partial<Values> }>({ over: undefined, part: {} })
  const known = read && { ...read, ...(read === stored.over && stored.part) }
  return {
    values: known && { ...known, ...changes },
    changes,
    change: (part: Partial<Values>) => setChanges((held) => ({ ...held, ...part })),
    /** Forgets what was typed; after a save only what it has sent. */
    reset: (sent?: Partial<Values>) => {
      const isSent = ([name, value]: [string, unknown]) => sent === undefined || sent[name as keyof Values] === value
      if (sent !== undefined) setStored({ over: read, part: { ...(read === stored.over && stored.part), ...sent } })
      setChanges((held) => Object.fromEntries(Object.entries(held).filter((entry) => !isSent(entry))) as Partial<Values>)
    },
    /** The whole record for a save: what nobody typed is as the server has it now, so that a colleague's change stays. */
    latest: async (): Promise<Values> => {
      const newest = readNewest === undefined ? known : await readNewest()
      if (newest === undefined) throw new RequestFailure(404, JSON.stringify({ error: localized(...gone) }))
      return { ...newest, ...changes }
    },
  }
}
