import { Search } from 'lucide-react'
import { useEffect, useEffectEvent } from 'react'
import { AgentCard } from '@/admin/agent/agent-cards'
import { columnLabels, formatAgentValue } from '@/admin/agent/agent-reads'
import { type AgentData, presets } from '@/admin/agent/use-agent-data'
import { arabicFailure } from '@/admin/shared/arabic-failure'
import { TextFormRow } from '@/core/parts/text-form-row'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Chip, FilterBar } from '@/kit/filter-bar'
import { Form } from '@/kit/form'
import { Spinner } from '@/kit/spinner'

const MOST_ROWS = 120
const groupings = ['game', 'day', 'difficulty'] as const

interface DataQueryCardProps {
  data: AgentData
  description: string
  /** The time on which a preset's last day falls; without it, that of the press. */
  openedAt?: number
}

/** The agent's matches, grouped. It asks once by itself when it appears without a result. */
export function DataQueryCard({ data, description, openedAt }: DataQueryCardProps) {
  const { t } = useI18n()
  const { preset, fields, result, error, isRunning, run, choose, change } = data
  const begin = useEffectEvent(() => {
    if (result === null && !isRunning) run({ groupBy: 'game' })
  })
  useEffect(() => begin(), [])
  return (
    <AgentCard title="Data Query" description={<bdi dir="ltr">{description}</bdi>}>
      <FilterBar>
        {presets.map((each) => (
          <Chip key={each.key} selected={preset === each.key} onClick={() => choose(each, openedAt ?? Date.now())}>
            {each.label}
          </Chip>
        ))}
        <Button variant="ghost" size="sm" onClick={() => change({ gameType: '', from: '', to: '' })}>
          Clear Filters
        </Button>
      </FilterBar>
      <Form
        className="grid items-end gap-3 @lg:grid-cols-2 @3xl:grid-cols-[auto_1fr_1fr_1fr_auto]"
        onSubmit={() => {
          if (!isRunning) run()
        }}
      >
        <div className="flex gap-1">
          {groupings.map((groupBy) => (
            <Chip key={groupBy} selected={fields.groupBy === groupBy} onClick={() => change({ groupBy })}>
              {groupBy}
            </Chip>
          ))}
        </div>
        <TextFormRow
          id="agent-game-type"
          label="gameType"
          placeholder="gameType"
          dir="ltr"
          value={fields.gameType}
          onValueChange={(gameType) => change({ gameType })}
          data-testid="input-agent-game"
        />
        <TextFormRow id="agent-from" label="from" type="date" value={fields.from} onValueChange={(from) => change({ from })} />
        <TextFormRow id="agent-to" label="to" type="date" value={fields.to} onValueChange={(to) => change({ to })} />
        <Button type="submit" loading={isRunning} data-testid="button-agent-search">
          <Search aria-hidden /> {t('common.search')}
        </Button>
      </Form>
      <p dir="ltr" className="text-xs wrap-anywhere text-muted-foreground">
        source: {result?.source || '-'} · generatedAt: {result?.generatedAt ?? '-'} · query:{' '}
        {result?.query ?? JSON.stringify({ groupBy: fields.groupBy, metric: 'results' })} · rows: {result?.rows.length ?? 0}
      </p>
      <div dir="ltr" tabIndex={0} role="region" aria-label="Data Query" className="h-70 overflow-auto rounded-md border">
        {isRunning && (
          <p className="flex items-center gap-2 p-4 text-sm" role="status">
            <Spinner className="size-4" aria-hidden /> {t('common.loading')}
          </p>
        )}
        {!isRunning && !result?.rows.length && (
          <p dir="auto" className="p-4 text-sm" role={error ? 'alert' : undefined}>
            {error ? arabicFailure(error) || 'خطأ' : '-'}
          </p>
        )}
        {!isRunning && result && result.rows.length > 0 && (
          <table className="w-full min-w-160 text-sm">
            <thead className="sticky top-0 bg-card text-xs text-muted-foreground">
              <tr>
                {result.columns.map((column) => (
                  <th key={column} scope="col" className="border-b px-3 py-2 text-start font-medium">
                    {Object.hasOwn(columnLabels, column) ? columnLabels[column] : column}
                  </th>
                ))}
              </tr>
            </thead>
            <tbody>
              {result.rows.slice(0, MOST_ROWS).map((row, index) => (
                <tr key={index} className="border-b last:border-b-0">
                  {result.columns.map((column) => (
                    <td
                      key={column}
                      className={typeof row[column] === 'number' ? 'tabular px-3 py-2' : 'px-3 py-2 text-muted-foreground'}
                    >
                      {formatAgentValue(row[column])}
                    </td>
                  ))}
                </tr>
              ))}
            </tbody>
          </table>
        )}
      </div>
    </AgentCard>
  )
}
