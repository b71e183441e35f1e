import { useIsFetching, useQuery, useQueryClient } from '@tanstack/react-query'
import { RefreshCw } from 'lucide-react'
import { AgentCard, CapabilitiesCard, DataSummaryCard, ReportTiles } from '@/admin/agent/agent-cards'
import { AgentChatCard, type useAgentChat } from '@/admin/agent/agent-chat'
import { AGENT, reportQuery } from '@/admin/agent/agent-reads'
import { DataQueryCard } from '@/admin/agent/data-query-card'
import { type AgentData, presetsAt } from '@/admin/agent/use-agent-data'
import { useNow } from '@/core/shared/use-now'
import { Button } from '@/kit/button'

const isAgentRead = ({ queryKey }: { queryKey: readonly unknown[] }) => String(queryKey[0]).startsWith(`${AGENT}/`)

/** The agent beside the chat tools, in short. */
export function AgentTab({ data, chat }: { data: AgentData; chat: ReturnType<typeof useAgentChat> }) {
  const cache = useQueryClient()
  const isReading = useIsFetching({ predicate: isAgentRead }) > 0
  const { data: report } = useQuery(reportQuery)
  const now = useNow(false, 0)
  const refresh = () => {
    void cache.invalidateQueries({ predicate: isAgentRead })
    void data.run()
  }
  return (
    <>
      <AgentCard
        title="تقارير خدمة الذكاء الاصطناعي"
        description="متابعة حالة خدمة AI الخارجية مع ملخص تعلم ومؤشرات الأداء."
        actions={
          <Button variant="outline" onClick={refresh}>
            <RefreshCw className={isReading ? 'animate-spin' : undefined} aria-hidden /> تحديث
          </Button>
        }
      >
        <ReportTiles words={['المصدر', 'إجمالي الأحداث', 'مباريات متتبعة', 'نسبة فوز البوت']} />
        {report && (
          <p dir="ltr" className="rounded-md bg-muted p-3 text-xs text-muted-foreground">
            Connection: {report.isConnected ? 'enabled' : 'disabled'} · Endpoint: {report.endpoint} · Timeout: {report.timeout} ms
            · Generated: {report.generatedAt}
          </p>
        )}
      </AgentCard>
      <div className="grid items-start gap-4 lg:grid-cols-2">
        <CapabilitiesCard last="dataAnalyst" />
        <DataSummaryCard />
      </div>
      <DataQueryCard data={data} presets={presetsAt(now)} description="Query: /api/admin/ai-agent/data-query" />
      <AgentChatCard
        chat={chat}
        title="تواصل مع مساعد AI"
        description="اكتب سؤالاً عن أداء البوتات، المخاطر، أو توصيات تحسين اللعب المنفرد."
      />
    </>
  )
}
