import { useRef, useState } from 'react'
import { AGENT, type AgentDataQueryResult, readResult } from '@/admin/agent/agent-reads'
import { failureText } from '@/core/api/request-failure'
import { askApi } from '@/core/api/send-api-request'
import { toast } from '@/kit/toast-manager'

export type Grouping = 'game' | 'day' | 'difficulty'

export interface DataQueryFields {
  preset: string
  groupBy: Grouping
  gameType: string
  from: string
  to: string
}

export interface DataQueryPreset {
  key: string
  label: string
  groupBy: Grouping
  from?: string
  to?: string
}

const day = (time: number): string => new Date(time).toISOString().slice(0, 10)

export const presetsAt = (now: number): DataQueryPreset[] => [
  { key: 'top-games', label: 'Top Games', groupBy: 'game' },
  { key: 'daily-trends', label: 'Daily Trends (7d)', groupBy: 'day', from: day(now - 6 * 86_400_000), to: day(now) },
  { key: 'difficulty-breakdown', label: 'Difficulty Breakdown', groupBy: 'difficulty' },
]

/** Queries over the agent's matches. Whichever was started last is the one that counts, also when an earlier one answers later. */
export function useAgentData() {
  const [fields, setFields] = useState<DataQueryFields>({ preset: 'top-games', groupBy: 'game', gameType: '', from: '', to: '' })
  const [result, setResult] = useState<AgentDataQueryResult | null>(null)
  const [isRunning, setRunning] = useState(false)
  const latest = useRef(0)

  const run = async ({ groupBy, gameType, from, to }: Omit<DataQueryFields, 'preset'> = fields) => {
    const turn = (latest.current += 1)
    const game = gameType.trim().toLowerCase()
    setResult(null)
    setRunning(true)
    try {
      const answer = await askApi('POST', `${AGENT}/data-query`, {
        groupBy,
        metric: 'results',
        ...(game && { gameType: game }),
        ...(from && { from }),
        ...(to && { to }),
      })
      if (turn === latest.current) setResult(readResult(answer))
    } catch (error) {
      if (turn === latest.current) {
        toast({ variant: 'destructive', title: 'خطأ', description: failureText(error, 'لم يصل رد. تحقق من اتصالك.') })
      }
    }
    if (turn === latest.current) setRunning(false)
  }

  const choose = ({ key, groupBy, from = '', to = '' }: DataQueryPreset) => {
    const chosen = { preset: key, groupBy, gameType: '', from, to }
    setFields(chosen)
    void run(chosen)
  }
  const change = (part: Partial<DataQueryFields>) => setFields((held) => ({ ...held, ...part, preset: 'custom' }))
  return { fields, result, isRunning, run, choose, change }
}

export type AgentData = ReturnType<typeof useAgentData>
