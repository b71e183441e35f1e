import { useState } from 'react'
import { NotSent, RequestFailure } from '@/core/api/request-failure'
import { isUnclear, unclearText } from '@/core/helpers/typed-number'
import { useI18n } from '@/core/translation/i18n-provider'

const gone = ['This record is gone. Please load the page again.', 'لم يعد هذا السجل موجوداً. يُرجى إعادة تحميل الصفحة.'] as const

/** The same for "5" or "USD EUR" and what is stored as "5.00" or "USD, EUR". Each letter and digit of an account counts. */
function gistOf(value: unknown) {
  if (typeof value !== 'string') return JSON.stringify(value)
  return /^\d+\.\d+$/.test(value) ? String(Number(value)) : (value.match(/[^\s,]+/g) ?? []).join(' ')
}

/** Texts are quoted; a switch or a list of ids would say nothing. */
function overtakenText(values: unknown[]): readonly [string, string] {
  const found = values.filter((value) => typeof value === 'string').join('; ').slice(0, 300)
  return [
    `A colleague has changed this meanwhile. ${found && `It now says: “${found}” `}Save again to replace it.`,
    `غيّر أحد الزملاء هذا في الأثناء. ${found && `النص الآن: «${found}» `}احفظ مرة أخرى لاستبداله.`,
  ]
}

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
  const values = read && { ...read, ...changes }
  /** What this form has shown or sent: anything else is a colleague's. */
  const [known, setKnown] = useState<Partial<Values>[]>([])
  return {
    values,
    changes,
    change: (part: Partial<Values>) => {
      if (values && Object.keys(part).some((name) => !(name in changes))) setKnown((held) => [...held, values])
      setChanges((held) => ({ ...held, ...part }))
    },
    /** Forgets what was typed; with the values of a save only those, and not what was typed since. */
    reset: (sent?: Partial<Values>) => {
      const isSent = ([name, value]: [string, unknown]) => sent === undefined || sent[name as keyof Values] === value
      setChanges((held) => Object.fromEntries(Object.entries(held).filter((entry) => !isSent(entry))) as Partial<Values>)
    },
    /**
     * The whole record for a save: what nobody typed is as the server has it now, so that a colleague's change stays.
     * One in the same field is shown first, and replaced by the next press. `names` are those that are sent, if not all.
     */
    latest: async (names = Object.keys(changes) as (keyof Values)[]): Promise<Values> => {
      const unclear = Object.values(changes).find(isUnclear)
      if (unclear !== undefined) throw new NotSent(localized(...unclearText(unclear)))
      const newest = readNewest === undefined ? read : await readNewest()
      if (newest === undefined) throw new RequestFailure(404, JSON.stringify({ error: localized(...gone) }))
      const isKnown = (name: keyof Values) => [...known, changes].some((record) => gistOf(record[name]) === gistOf(newest[name]))
      const overtaken = names.filter((name) => name in changes && !isKnown(name)).map((name) => [name, newest[name]] as const)
      setKnown((held) => [...held, changes, Object.fromEntries(overtaken) as Partial<Values>])
      if (overtaken.length > 0) throw new NotSent(localized(...overtakenText(overtaken.map(([, value]) => value))))
      return { ...newest, ...changes }
    },
  }
}
