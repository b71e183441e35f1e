import { hashKey, type QueryKey, type UseQueryOptions, useQuery, useQueryClient } from '@tanstack/react-query'
import { type Dispatch, type SetStateAction, useEffect, useState } from 'react'
import { NotSent, RequestFailure } from '@/core/api/request-failure'
import { within } from '@/core/api/within'
import { useI18n } from '@/core/translation/i18n-provider'

/** What has stood on the page for so long has been read: longer than it takes to stop a press that is on its way. */
const READING_TIME = 500
const ANSWERS_WITHIN = 10_000

/** A price, a rate, a fee or odds, which staff can change under an open page. */
export interface Terms {
  /** Throws `NotSent` where they aren't any more what the player has read. */
  confirm: () => Promise<void>
}

/** What the player has read, and of which form. */
export interface Reading<Data> {
  key: string
  data: Data | undefined
  isFinal: boolean
}

interface TermsOptions<Data> {
  isActedOn?: boolean
  isReadElsewhere?: boolean
  of?: string
  held?: readonly [Reading<Data>, Dispatch<SetStateAction<Reading<Data>>>]
}

/**
 * For the `terms` of an action: the press goes out at the terms that were read, or not at all. `figuresOf` picks what
 * matters to it, and gets what was read beside that; `changed` tells what is different now. With `isActedOn` the player
 * may have paid by what was read first, and a press tells each change, however old. With `isReadElsewhere` another part
 * of the page reads the query for it. `held` is where the page keeps what was read.
 */
export function useTerms<Answer, Data, Key extends QueryKey>(
  query: UseQueryOptions<Answer, Error, Data, Key>,
  figuresOf: (data: Data | undefined, read: Data | undefined) => unknown,
  changed: string,
  { isActedOn = false, isReadElsewhere = false, of = '', held }: TermsOptions<Data> = {},
): Terms {
  const { t } = useI18n()
  const cache = useQueryClient()
  const { data } = useQuery(isReadElsewhere ? { ...query, enabled: false } : query)
  // Each opening of a form is read anew, and each choice that shows another part of it.
  const key = hashKey([query.queryKey, query.enabled !== false, of])
  const own = useState<Reading<Data>>({ key, data, isFinal: false })
  const [read, setRead] = held ?? own
  if (read.key !== key || (read.data === undefined && data !== undefined)) setRead({ key, data, isFinal: false })
  useEffect(() => {
    if (isActedOn ? read.isFinal : data === read.data) return undefined
    const timer = setTimeout(() => setRead({ key, data, isFinal: true }), READING_TIME)
    return () => clearTimeout(timer)
  }, [key, data, read, isActedOn])

  async function readNow(): Promise<Data | undefined> {
    const { queryKey, queryFn, select } = query
    try {
      const answer = await within(ANSWERS_WITHIN, () => cache.fetchQuery({ queryKey, queryFn, staleTime: 0 }))
      return select ? select(answer) : (answer as Data & Answer)
    } catch (error) {
      const status = error instanceof RequestFailure ? error.status : 0
      // Where the server tells no such terms, the page shows what usually holds.
      if (status === 403 || status === 404) return undefined
      // The press itself will be refused, and hears why.
      if (status === 401) return read.data
      throw new NotSent(t('common.termsUnread'))
    }
  }

  return {
    confirm: async () => {
      if (query.enabled === false) return
      const now = await readNow()
      if (JSON.stringify(figuresOf(now, read.data)) === JSON.stringify(figuresOf(read.data, read.data))) return
      setRead((last) => ({ ...last, isFinal: false }))
      throw new NotSent(changed)
    },
  }
}
