import { useQuery } from '@tanstack/react-query'
import { Bot } from 'lucide-react'
import { AgentCard, CapabilitiesCard, DataSummaryCard, RefreshAgentButton, ReportTiles } from '@/admin/agent/agent-cards'
import { AgentChatCard, type useAgentChat } from '@/admin/agent/agent-chat'
import { capabilitiesQuery, dataSummaryQuery, reportQuery } from '@/admin/agent/agent-reads'
import { DataQueryCard } from '@/admin/agent/data-query-card'
import type { AgentData } from '@/admin/agent/use-agent-data'

/** Reads the agent's figures while the overview is open, so that the agent's tab opens with them. */
export function useAgentReadsAhead(enabled: boolean): void {
  const once = { enabled, refetchInterval: false } as const
  useQuery({ ...reportQuery, ...once })
  useQuery({ ...capabilitiesQuery, ...once })
  useQuery({ ...dataSummaryQuery, ...once })
}

/** The agent beside the chat tools, in short. */
export function AgentTab({ data, chat }: { data: AgentData; chat: ReturnType<typeof useAgentChat> }) {
  const { data: report } = useQuery(reportQuery)
  return (
    <>
      <AgentCard
        title={
          <>
            <Bot className="size-5 shrink-0 text-muted-foreground" aria-hidden /> تقارير خدمة الذكاء الاصطناعي
          </>
        }
        description="متابعة حالة خدمة AI الخارجية مع ملخص تعلم ومؤشرات الأداء."
        actions={<RefreshAgentButton data={data}>تحديث</RefreshAgentButton>}
      >
        <ReportTiles words={['المصدر', 'إجمالي الأحداث', 'مباريات متتبعة', 'نسبة فوز البوت']} />
        {report && (
          <div dir="ltr" className="rounded-md bg-muted p-3 text-xs text-muted-foreground">
            <p>Connection: {report.isConnected ? 'enabled' : 'disabled'}</p>
            <p>Endpoint: {report.endpoint}</p>
            <p>Timeout: {report.timeout} ms</p>
            <p>Generated: {report.generatedAt}</p>
          </div>
        )}
      </AgentCard>
      <div className="grid items-start gap-4 lg:grid-cols-2">
        <CapabilitiesCard last="dataAnalyst" />
        <DataSummaryCard />
      </div>
      <DataQueryCard data={data} description="Query: /api/admin/ai-agent/data-query" />
      <AgentChatCard
        chat={chat}
        title="تواصل مع مساعد AI"
        description="اكتب سؤالاً عن أداء البوتات، المخاطر، أو توصيات تحسين اللعب المنفرد."
      />
    </>
  )
}
