import { useState } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { useIsMounted } from '@/games/match/use-is-mounted'

const LAST_SECONDS = 10

type Sentence = string | false | null | undefined

const inSentences = (parts: readonly Sentence[]): string =>
  parts.flatMap((part) => (part ? [/\p{Sentence_Terminal}$/u.test(part) ? part : `${part}.`] : [])).join(' ')

/** Why a press did nothing; each press has a record of its own, as the words may be the same. */
export interface Refusal {
  text: string
}

interface TableStatusProps {
  /** What has just happened and what it means for the listener. */
  news: readonly Sentence[]
  /** Changes with every event: two in a row may read the same. */
  event?: string | number
  /** Of the last press. */
  refusal?: Refusal | null
  /** Of the listener's own turn; null while their time doesn't run. The last ten are told once. */
  secondsLeft?: number | null
}

/** The status line of a table, for those who listen to the match: each piece of news is said once. */
export function TableStatus({ news, event, refusal = null, secondsLeft = null }: TableStatusProps) {
  const { t } = useI18n()
  const isMounted = useIsMounted()
  const isEnding = secondsLeft !== null && secondsLeft > 0 && secondsLeft <= LAST_SECONDS
  const [endsIn, setEndsIn] = useState<number | null>(null)
  if (isEnding !== (endsIn !== null)) setEndsIn(isEnding ? Math.ceil(secondsLeft) : null)

  const [refused, setRefused] = useState({ refusal, count: 0 })
  if (refused.refusal !== refusal) setRefused({ refusal, count: refused.count + 1 })

  return (
    <div role="status" aria-atomic={false} className="sr-only" data-testid="table-status">
      {isMounted && (
        <>
          <p key={`event ${event}`}>{inSentences(news)}</p>
          {endsIn !== null && <p>{inSentences([`${t('baloot.timeRemaining')}: ${endsIn}`])}</p>}
          {refusal && <p key={`refusal ${refused.count}`}>{inSentences([refusal.text])}</p>}
        </>
      )}
    </div>
  )
}
