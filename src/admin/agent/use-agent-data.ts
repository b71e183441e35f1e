import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { AGENT, readResult } from '@/admin/agent/agent-reads'
import { askApi } from '@/core/api/send-api-request'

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

const search = ({ groupBy, gameType, from, to }: QueryFields) => {
  const game = gameType.trim().toLowerCase()
  return askApi('POST', `${AGENT}/data-query`, {
    groupBy,
    metric: 'results',
    ...(game && { gameType: game }),
    ...(from && { from }),
    ...(to && { to }),
  })
}

/** Queries over the agent's matches. The one started last counts. */
export function useAgentData() {
  const [preset, setPreset] = useState('top-games')
  const [fields, setFields] = useState<QueryFields>({ groupBy: 'game', gameType: '', from: '', to: '' })
  const [asked, ask] = useState<{ fields: QueryFields; times: number }>()
  const query = useQuery({
    queryKey: [`${AGENT}/data-query`, asked],
    queryFn: () => search(asked?.fields ?? fields),
    enabled: asked !== undefined,
    select: readResult,
  })
  const run = (changed?: Partial<QueryFields>) =>
    ask((before) => ({ fields: { ...fields, ...changed }, times: (before?.times ?? 0) + 1 }))
  return {
    preset,
    fields,
    result: query.data ?? null,
    error: query.error,
    isRunning: query.isFetching,
    run,
    /** The preset's last day is that of `now`. */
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
