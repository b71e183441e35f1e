import { useRef, useState } from 'react'
import { AGENT, type AgentDataQueryResult, readResult } from '@/admin/agent/agent-reads'
import { arabicWords } from '@/admin/shared/arabic-failure'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/api/use-api-action'

const DAY = 86_400_000

type Grouping = 'game' | 'day' | 'difficulty'

interface QueryFields {
  groupBy: Grouping
  gameType: string
  from: string
  to: string
}

interface DataQueryPreset {
  key: string
  label: string
  groupBy: Grouping
  /** How many days it looks back; all of them otherwise. */
  days?: number
}

export const presets: readonly DataQueryPreset[] = [
  { key: 'top-games', label: 'Top Games', groupBy: 'game' },
  { key: 'daily-trends', label: 'Daily Trends (7d)', groupBy: 'day', days: 7 },
  { key: 'difficulty-breakdown', label: 'Difficulty Breakdown', groupBy: 'difficulty' },
]

const dayOf = (time: number): string => new Date(time).toISOString().slice(0, 10)

/** Queries over the agent's matches. The one started last counts, also when an earlier one answers later. */
export function useAgentData() {
  const [preset, setPreset] = useState('top-games')
  const [fields, setFields] = useState<QueryFields>({ groupBy: 'game', gameType: '', from: '', to: '' })
  const [result, setResult] = useState<AgentDataQueryResult | null>(null)
  const latest = useRef<QueryFields>(null)

  const query = useApiAction(
    ({ groupBy, gameType, from, to }: QueryFields) => {
      const game = gameType.trim().toLowerCase()
      return askApi('POST', `${AGENT}/data-query`, {
        groupBy,
        metric: 'results',
        ...(game && { gameType: game }),
        ...(from && { from }),
        ...(to && { to }),
      })
    },
    {
      takesEveryPress: true,
      ...arabicWords,
      failed: (_, asked) => (asked === latest.current ? arabicWords.failed : null),
      then: (answer, asked) => {
        if (asked === latest.current) setResult(readResult(answer))
      },
    },
  )
  const run = (changed?: Partial<QueryFields>) => {
    const asked = { ...fields, ...changed }
    latest.current = asked
    setResult(null)
    query.run(asked)
  }
  return {
    preset,
    fields,
    result,
    isRunning: query.isBusy,
    run,
    /** Its days end at that time. */
    choose: ({ key, groupBy, days }: DataQueryPreset, now: number) => {
      const dates = days === undefined ? { from: '', to: '' } : { from: dayOf(now - (days - 1) * DAY), to: dayOf(now) }
      const chosen = { groupBy, gameType: '', ...dates }
      setPreset(key)
      setFields(chosen)
      run(chosen)
    },
    change: (part: Partial<QueryFields>) => {
      setPreset('custom')
      setFields((held) => ({ ...held, ...part }))
    },
  }
}

export type AgentData = ReturnType<typeof useAgentData>
