import { hashKey, type QueryKey, type UseQueryOptions, useQuery, useQueryClient } from '@tanstack/react-query'
import { useEffect, useRef, useState } from 'react'
import { NotSent, RequestFailure } from '@/core/api/request-failure'
import { within } from '@/core/api/within'
import { useI18n } from '@/core/translation/i18n-provider'

/** Longer than it takes to stop a press that is on its way. */
const READING_TIME = 500
const ANSWERS_WITHIN = 10_000

/** A price, a rate, a fee or odds, which staff can change under an open page. */
export interface Terms {
  /** Throws `NotSent` where they aren't any more what the player has read. */
  confirm: () => Promise<void>
}

/** A form that has just opened may still show what was kept from an earlier visit. */
const OPENING_TIME = 2000

interface Reading {
  isOpen: boolean
  /** A change counts as read only once a press has told it: who has acted on what stood there can't be late. */
  untilTold: boolean
}

/** The newest answer that has stood on the page long enough to be read. */
function useLastRead<Data>(key: string, data: Data | undefined, { isOpen, untilTold }: Reading) {
  const [read, settle] = useState({ key, data })
  const openedAt = useRef(0)
  useEffect(() => {
    openedAt.current = isOpen ? performance.now() : Infinity
  }, [isOpen])
  // The first answer takes the place of nothing.
  const isFirst = read.key !== key || (read.data === undefined && data !== undefined)
  if (isFirst) settle({ key, data })
  useEffect(() => {
    const isActedOn = untilTold && performance.now() - openedAt.current > OPENING_TIME
    if (data === read.data || isActedOn) return
    const timer = setTimeout(() => settle({ key, data }), READING_TIME)
    return () => clearTimeout(timer)
  }, [key, data, read, untilTold])
  return [isFirst ? data : read.data, (told: Data | undefined) => settle({ key, data: told })] as const
}

/**
 * What a press rests on, for the `terms` of its action: at the terms that were read, or not at all.
 * `figuresOf` picks what matters to this press; `changed` tells the player what is different now.
 */
export function useTerms<Answer, Data, Key extends QueryKey>(
  query: UseQueryOptions<Answer, Error, Data, Key>,
  figuresOf: (data: Data | undefined) => unknown,
  changed: string,
  { untilTold = false } = {},
): Terms {
  const { t } = useI18n()
  const cache = useQueryClient()
  const reading = { isOpen: query.enabled !== false, untilTold }
  const [read, settle] = useLastRead(hashKey(query.queryKey), useQuery(query).data, reading)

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
      if (status === 401) return read
      throw new NotSent(t('common.termsUnread'))
    }
  }

  return {
    confirm: async () => {
      if (query.enabled === false) return
      const now = await readNow()
      if (JSON.stringify(figuresOf(now)) === JSON.stringify(figuresOf(read))) return
      if (untilTold) settle(now)
      throw new NotSent(changed)
    },
  }
}
