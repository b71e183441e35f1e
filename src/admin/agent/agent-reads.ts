import { queryOptions } from '@tanstack/react-query'
import { isRecord, numberOf, readList, readNumber, readText, recordOf, textOf } from '@/core/records/read-values'
import { dateIn } from '@/core/translation/format-date'

export const AGENT = '/api/admin/ai-agent'

export const agentTime = (value: unknown): string =>
  textOf(value) === '' ? '-' : dateIn('ar-EG', textOf(value), { dateStyle: 'medium', timeStyle: 'short' })

/** Who answered, and when. */
const stampOf = (answer: unknown) => ({
  source: textOf(recordOf(answer).source),
  generatedAt: agentTime(recordOf(answer).generatedAt),
})

export const reportQuery = queryOptions({
  queryKey: [`${AGENT}/report`],
  refetchInterval: 30_000,
  select: (answer: unknown) => {
    const { external, localFallback, connection } = recordOf(answer)
    const report = recordOf(recordOf(external).report)
    const { totalGames, aiWinRate } = recordOf(report.performance)
    const { enabled, baseUrl, timeoutMs } = recordOf(connection)
    return {
      ...stampOf(answer),
      totalEvents: numberOf(recordOf(report.learning).totalEvents),
      trackedGames: readNumber(totalGames) ?? numberOf(recordOf(recordOf(localFallback).summary).totalTrackedMoves),
      winRate: numberOf(aiWinRate),
      isConnected: enabled === true,
      endpoint: textOf(baseUrl) || '-',
      timeout: numberOf(timeoutMs),
    }
  },
})

export const capabilitiesQuery = queryOptions({
  queryKey: [`${AGENT}/capabilities`],
  refetchInterval: 60_000,
  select: (answer: unknown) => {
    const { agentName, privacyMode, autonomousLearning, runtimeControl, dataAnalyst } = recordOf(recordOf(answer).capabilities)
    const isOn = (value: unknown) => String(recordOf(value).enabled === true)
    return {
      ...stampOf(answer),
      agentName: textOf(agentName) || '-',
      privacyMode: textOf(privacyMode) || '-',
      autonomousLearning: isOn(autonomousLearning),
      runtimeControl: isOn(runtimeControl),
      dataAnalyst: isOn(dataAnalyst),
      methods: readList(recordOf(autonomousLearning).methods, readText),
    }
  },
})

/** One value of the agent's tables. */
export function formatAgentValue(value: unknown): string {
  if (typeof value === 'number') return Number.isFinite(value) ? value.toLocaleString('en-US') : '0'
  if (value === null || value === undefined) return '-'
  return typeof value === 'object' ? JSON.stringify(value) : String(value)
}

export const dataSummaryQuery = queryOptions({
  queryKey: [`${AGENT}/data-summary`],
  refetchInterval: 45_000,
  select: (answer: unknown) => {
    const { summary, insights = null, decisionAverages = null } = recordOf(answer)
    return {
      ...stampOf(answer),
      figures: Object.entries(recordOf(summary))
        .slice(0, 8)
        .map(([name, value]) => ({ name, value: formatAgentValue(value) })),
      details: JSON.stringify({ insights, decisionAverages }, null, 2),
    }
  },
})

export const runtimeQuery = queryOptions({
  queryKey: [`${AGENT}/runtime`],
  refetchInterval: 10_000,
  select: (answer: unknown) => {
    const { enabled, changedBy, changedAt, reason } = recordOf(recordOf(answer).runtime)
    return {
      isRunning: enabled === true,
      health: textOf(recordOf(answer).healthStatus) || '-',
      changedBy: textOf(changedBy) || '-',
      changedAt: agentTime(changedAt),
      reason: textOf(reason) || '-',
    }
  },
})

export const columnLabels: Readonly<Record<string, string>> = {
  day: 'Day',
  events: 'Events',
  matches: 'Matches',
  aiWins: 'AI Wins',
  humanWins: 'Human Wins',
  draws: 'Draws',
  abandons: 'Abandons',
  aiWinRate: 'AI Win Rate %',
  gameType: 'Game',
  difficulty: 'Difficulty',
  strategies: 'Strategies',
  gamesPlayed: 'Games Played',
  avgExplorationRate: 'Avg Exploration',
  avgLearningRate: 'Avg Learning',
  abandonRate: 'Abandon Rate %',
  lastUpdated: 'Last Updated',
}

export function readResult(answer: unknown) {
  const { columns, rows } = recordOf(recordOf(answer).data)
  return {
    ...stampOf(answer),
    query: JSON.stringify(recordOf(answer).query ?? null),
    columns: Array.isArray(columns) ? columns.map(String) : [],
    rows: readList(rows, (row) => (isRecord(row) ? row : undefined)),
  }
}

export type AgentDataQueryResult = ReturnType<typeof readResult>

export function readReply(answer: unknown) {
  const { reply, intent, intentConfidence, actions, source, generatedAt } = recordOf(answer)
  const names = readList(actions, (action) => readText(recordOf(action).action) || undefined)
  const confidence = typeof intentConfidence === 'number' ? ` (${intentConfidence.toFixed(2)})` : ''
  const isTold = typeof intent === 'string' || names.length > 0
  return {
    message: typeof reply === 'string' && reply.trim() !== '' ? reply : 'تم استلام الرد بدون محتوى.',
    at: textOf(generatedAt) || new Date().toISOString(),
    /** What the agent made of the question, for staff who steer it. */
    about: isTold
      ? `intent=${textOf(intent) || '-'}${confidence}${names.length > 0 ? ` | actions=${names.join(', ')}` : ''}`
      : '',
    isFallback: textOf(source) !== '' && source !== 'ai-service',
  }
}
