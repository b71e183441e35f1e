/*
 * Lets staff switch the agent on and off, start a tuning run, query its data, chat with it and
 * send it notes on the project. The page component holds what several cards share: the time it was
 * opened, the chat's context mode, and the agent data used by both the refresh button and the data
 * query card. The runtime and snapshot cards keep their own state and send their own requests.
 * Tuning and switching each name the queries they make stale, so that cards reading the same
 * queries can follow the change.
 */
import { useQuery } from '@tanstack/react-query'
import { Bot, Play, Sparkles, Square } from 'lucide-react'
import { useState } from 'react'
import { AgentCard, CapabilitiesCard, DataSummaryCard, RefreshAgentButton, ReportTiles } from '@/admin/agent/agent-cards'
import { AgentChatCard, useAgentChat } from '@/admin/agent/agent-chat'
import { AGENT, agentTime, capabilitiesQuery, dataSummaryQuery, reportQuery, runtimeQuery } from '@/admin/agent/agent-reads'
import { DataQueryCard } from '@/admin/agent/data-query-card'
import { useAgentData } from '@/admin/agent/use-agent-data'
import { arabicWords } from '@/admin/shared/arabic-failure'
import { ArabicPage } from '@/admin/shared/page-language'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { numberOf, recordOf } from '@/core/records/read-values'
import { forgetStaffDraft, useStaffDraft } from '@/core/actions/drafts'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { TextFormRow } from '@/core/parts/text-form-row'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Chip } from '@/kit/filter-bar'
import { FormRow } from '@/kit/form-row'
import { Page, PageHeader, StatTile } from '@/kit/page'
import { Separator } from '@/kit/separator'
import { Textarea } from '@/kit/textarea'

/**
 * Each pair is the value given to the chat as contextMode and the label of its chip: 'developer'
 * shows as DEV. The page's initial 'auto' has to be one of these values, or no chip would start
 * out selected.
 */
const modes = [
  ['auto', 'AUTO'],
  ['pm', 'PM'],
  ['developer', 'DEV'],
  ['ops', 'OPS'],
  ['analytics', 'ANALYTICS'],
] as const

/** Runs and watches the platform's AI agent. */
export default function AgentControlCenterPage() {
  // The initialiser runs on mount and not at each render, so the chat's thread id built from this
  // time stays the same until the page is opened again.
  const [openedAt] = useState(() => Date.now())
  const [mode, setMode] = useState('auto')
  const data = useAgentData()
  // The function closes over the current mode, so a press on a chip changes the context but not
  // the thread. An opening time of 1700000000000 in base 36 gives the thread id
  // admin-zep9-loyw3v28.
  const chat = useAgentChat(() => ({ contextMode: mode, threadId: `admin-zep9-${openedAt.toString(36)}` }))
  const tuning = useApiAction(() => askApi('POST', `${AGENT}/self-tune`, { trigger: 'admin-zep9-panel' }), {
    refreshes: [reportQuery.queryKey, dataSummaryQuery.queryKey],
    done: (answer) => ({
      title: 'تم تنفيذ دورة الضبط الذاتي',
      description: `عدد الاستراتيجيات المعدلة: ${numberOf(recordOf(answer).tunedStrategies)}`,
    }),
    ...arabicWords,
  })
  return (
    <ArabicPage>
      <Page width="wide">
        <PageHeader
          icon={Bot}
          title="ZEP9 Control Center"
          description="قسم مركزي للتحكم الكامل في ZEP9: تشغيل وإيقاف، تقارير، تحليل بيانات، ومحادثة مباشرة."
          actions={
            <>
              <RefreshAgentButton data={data}>تحديث الكل</RefreshAgentButton>
              <Button loading={tuning.isBusy} onClick={() => tuning.run()} data-testid="button-self-tune">
                <Sparkles aria-hidden /> Self Tune
              </Button>
            </>
          }
        />
        <div className="grid items-start gap-4 lg:grid-cols-3">
          <div className="lg:col-span-2">
            <RuntimeCard />
          </div>
          <AgentCard title="Quick Status">
            <ReportTiles words={['Source', 'Total Events', 'Tracked Games', 'AI Win Rate']} />
          </AgentCard>
        </div>
        <div className="grid items-start gap-4 lg:grid-cols-2">
          <CapabilitiesCard last="runtimeControl" />
          <DataSummaryCard />
        </div>
        <DataQueryCard data={data} openedAt={openedAt} description="Query endpoint: /api/admin/ai-agent/data-query" />
        <div className="grid items-start gap-4 lg:grid-cols-2">
          <AgentChatCard
            chat={chat}
            isDetailed
            title="تواصل مباشر مع ZEP9"
            description="قناة محادثة إدارية لتحليل الأداء والمخاطر والتوصيات."
          >
            <div dir="ltr" role="group" aria-label="Context Mode" className="flex flex-wrap items-center gap-2 text-sm">
              <span className="text-muted-foreground">Context Mode</span>
              {modes.map(([value, label]) => (
                <Chip key={value} selected={mode === value} onClick={() => setMode(value)}>
                  {label}
                </Chip>
              ))}
            </div>
          </AgentChatCard>
          <SnapshotCard />
        </div>
      </Page>
    </ArabicPage>
  )
}

/** Before its state has been read the agent counts neither as running nor as stopped. */
function RuntimeCard() {
  const { data, error, refetch } = useQuery(runtimeQuery)
  const [reason, setReason] = useState('')
  // Start and stop share this action, told apart by the boolean given to run, so both buttons show
  // as loading during either request. A reason of blanks counts as none: with enabled false it
  // sends 'stop from admin panel'. The failed entry stands after the spread of arabicWords so that
  // it wins over one of the same name there.
  const change = useApiAction(
    (enabled: boolean) =>
      askApi('POST', `${AGENT}/runtime`, {
        enabled,
        reason: reason.trim() || (enabled ? 'start from admin panel' : 'stop from admin panel'),
      }),
    {
      refreshes: [runtimeQuery.queryKey, reportQuery.queryKey, capabilitiesQuery.queryKey, dataSummaryQuery.queryKey],
      // The title follows the state in the server's answer, not the button pressed: whatever isn't
      // exactly true there is announced as stopped.
      done: (answer) => {
        const { enabled, changedAt } = recordOf(recordOf(answer).runtime)
        return {
          title: enabled === true ? 'تم تشغيل ZEP9' : 'تم إيقاف ZEP9',
          description: changedAt ? agentTime(changedAt) : undefined,
        }
      },
      ...arabicWords,
      failed: { title: 'خطأ التحكم في ZEP9' },
      // Empties the field, so that the reason for one switch doesn't go out with the next.
      then: () => setReason(''),
    },
  )
  // Undefined until the runtime has been read, which the tile below turns into '-' rather than
  // STOPPED.
  const state = data && (
    <Badge variant={data.isRunning ? 'default' : 'destructive'}>{data.isRunning ? 'RUNNING' : 'STOPPED'}</Badge>
  )
  // The error shows only while there is no data; when a later read fails, the last known state
  // stays in the tiles. The buttons compare with exactly true and false, so an unread state
  // disables neither of them.
  return (
    <AgentCard title="Runtime Control" description="زر تشغيل/إيقاف ZEP9 على مستوى الخدمة دون الحاجة لإعادة تشغيل الحاوية.">
      {data === undefined && error && <QueryErrorState compact error={error} onRetry={() => void refetch()} />}
      <div className="grid grid-cols-2 gap-3 @xl:grid-cols-4">
        <StatTile label="Runtime State" value={<span data-testid="agent-state">{state ?? '-'}</span>} />
        <StatTile label="Health" value={data?.health ?? '-'} />
        <StatTile label="Changed By" value={data?.changedBy ?? '-'} />
        <StatTile label="Changed At" value={data?.changedAt ?? '-'} />
      </div>
      <TextFormRow
        id="agent-reason"
        label="سبب التغيير (اختياري)"
        placeholder="مثال: إيقاف مؤقت للصيانة"
        dir="auto"
        value={reason}
        onValueChange={setReason}
        data-testid="input-agent-reason"
      />
      <div className="flex gap-2">
        <Button
          loading={change.isBusy}
          disabled={data?.isRunning === true}
          onClick={() => change.run(true)}
          data-testid="button-start-agent"
        >
          <Play aria-hidden /> تشغيل
        </Button>
        <Button
          variant="destructive"
          loading={change.isBusy}
          disabled={data?.isRunning === false}
          onClick={() => change.run(false)}
          data-testid="button-stop-agent"
        >
          <Square aria-hidden /> إيقاف
        </Button>
      </div>
      <p dir="ltr" className="text-xs text-muted-foreground">
        last reason: <bdi>{data?.reason ?? '-'}</bdi>
      </p>
    </AgentCard>
  )
}

function SnapshotCard() {
  // Both fields live in one draft under this name, and forgetStaffDraft below has to use the same
  // one. Each field's handler passes the other's value along, so the draft is written whole.
  const [{ notes, tags }, setForm] = useStaffDraft('agent snapshot', { notes: '', tags: '' })
  const sending = useApiAction(
    async (snapshot: { notes: string; tags: string[] }) => {
      // Awaited before the draft is forgotten: if the request rejects, the next line isn't reached
      // and the text is kept for another try.
      await askApi('POST', `${AGENT}/project-snapshot`, snapshot)
      forgetStaffDraft('agent snapshot')
    },
    {
      done: 'تم حفظ اللقطة للمساعد',
      ...arabicWords,
    },
  )
  const send = () => {
    // Splits the typed text into tags: 'zep9, ,incident' becomes ['zep9', 'incident']. Blank
    // pieces drop out, duplicates stay.
    const names = tags
      .split(',')
      .map((tag) => tag.trim())
      .filter((tag) => tag !== '')
    // Notes or a single tag are enough to send. Blank notes with tags of ', ,' leave nothing, so
    // the press is refused and run isn't called. Of 25 tags the first 20 are sent.
    if (notes.trim() !== '' || names.length > 0) sending.run({ notes: notes.trim(), tags: names.slice(0, 20) })
    else sending.refuse('أدخل ملاحظات أو وسوم قبل الإرسال.', 'البيانات فارغة')
  }
  return (
    <AgentCard title="Project Snapshot Control" description="إرسال لقطة حالة للمساعد حتى يحلل التغييرات الحالية في المشروع.">
      <FormRow label="Notes" htmlFor="snapshot-notes">
        <Textarea
          id="snapshot-notes"
          rows={7}
          dir="auto"
          placeholder="اكتب الحالة الحالية أو مشاكل الإنتاج..."
          value={notes}
          onChange={({ target }) => setForm({ notes: target.value, tags })}
        />
      </FormRow>
      <TextFormRow
        id="snapshot-tags"
        label="Tags (comma separated)"
        placeholder="zep9,production,incident"
        dir="ltr"
        value={tags}
        onValueChange={(next) => setForm({ notes, tags: next })}
      />
      <Separator />
      <Button className="w-full" loading={sending.isSending} onClick={send}>
        إرسال Snapshot
      </Button>
    </AgentCard>
  )
}
