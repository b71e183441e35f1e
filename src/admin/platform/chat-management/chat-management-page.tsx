import { useQuery } from '@tanstack/react-query'
import { Ban, CalendarClock, CalendarDays, Gamepad2, MessageSquare, MessagesSquare, ShieldCheck, Users } from 'lucide-react'
import type { ReactNode } from 'react'
import { useAgentChat } from '@/admin/agent/agent-chat'
import { useAgentData } from '@/admin/agent/use-agent-data'
import { AgentTab, useAgentReadsAhead } from '@/admin/platform/chat-management/agent-tab'
import { AutoRepliesCard } from '@/admin/platform/chat-management/auto-replies-card'
import { ChatFeaturesTab } from '@/admin/platform/chat-management/chat-features'
import { chatStatsQuery, supportStatsQuery } from '@/admin/platform/chat-management/chat-reads'
import { BannedWordsTab, ChatSettingsTab, ChatStatusCard, ChatSwitch } from '@/admin/platform/chat-management/chat-rules'
import { CountTiles } from '@/admin/platform/chat-management/count-tiles'
import { SupportConversation } from '@/admin/platform/chat-management/support-conversation'
import { SupportTickets, useTicketList } from '@/admin/platform/chat-management/support-tickets'
import { useDeskAddress } from '@/admin/platform/chat-management/use-desk-address'
import { useSupportAlerts } from '@/admin/platform/chat-management/use-support-alerts'
import { ArabicPage } from '@/admin/shared/page-language'
import { numberOf } from '@/core/records/read-values'
import { TextsIn } from '@/core/translation/texts-in'
import { useMessageTranslation } from '@/core/translation/use-message-translation'
import { CountBadge } from '@/kit/badge'
import { TitledCard } from '@/kit/card'
import { cn } from '@/kit/cn'
import { Notice } from '@/kit/notice'
import { Page, PageHeader } from '@/kit/page'
import { Tabs, TabsContent, TabsList, TabsTrigger } from '@/kit/tabs'
import { useIsPhone } from '@/kit/use-is-phone'
import { useRootValue } from '@/kit/use-root-value'

const tabs = [
  ['overview', 'نظرة عامة'],
  ['support', 'دردشات الدعم'],
  ['messages', 'مراقبة الرسائل'],
  ['ai-agent', 'مساعد AI'],
  ['features', 'الميزات'],
  ['filter', 'فلتر الكلمات'],
  ['settings', 'الإعدادات'],
] as const

const counts = [
  ['totalPrivateMessages', 'إجمالي الرسائل الخاصة', MessageSquare],
  ['totalGameMessages', 'رسائل الألعاب', Gamepad2],
  ['todayPrivateMessages', 'رسائل خاصة اليوم', CalendarDays],
  ['todayGameMessages', 'رسائل ألعاب اليوم', CalendarClock],
  ['activeChattersLast24h', 'متحدثون نشطون (24 ساعة)', Users],
  ['bannedWordsCount', 'كلمات محظورة', Ban],
] as const

/** Arabic in every language of the console, also in the parts that it shares with other pages. */
const ArabicTexts = ({ children }: { children: ReactNode }) => (
  <TextsIn language="ar">
    <ArabicPage>{children}</ArabicPage>
  </TextsIn>
)

/** The platform's chats: tickets, rules and paid extras. */
export default function ChatManagementPage() {
  const { tab: named, setTab, ticketId, open, close } = useDeskAddress()
  const tab = tabs.some(([value]) => value === named) ? named : 'overview'
  const isPhone = useIsPhone()
  const isAnswering = tab === 'support' && ticketId !== null
  const stats = useQuery(chatStatsQuery)
  const { data: support } = useQuery({ ...supportStatsQuery, enabled: tab === 'overview' || tab === 'support' })
  const tickets = useTicketList(tab === 'support')
  useAgentReadsAhead(tab === 'overview')
  // Kept here, so that they are still there when their tab is opened again.
  const agentData = useAgentData()
  const agentChat = useAgentChat()
  const translation = useMessageTranslation()
  useSupportAlerts()
  // On phones an open conversation has the page to itself: messages stand below its head.
  useRootValue('--toasts-top', isPhone && isAnswering ? '7.75rem' : '4rem')
  if (isPhone && isAnswering) {
    return (
      <ArabicTexts>
        <div className="flex h-[calc(100dvh-var(--frame-top))] flex-col">
          <SupportConversation key={ticketId} id={ticketId} translation={translation} onClose={close} className="flex-1" />
        </div>
      </ArabicTexts>
    )
  }
  return (
    <ArabicTexts>
      <Page width="wide" className={cn(isAnswering && 'h-[calc(100dvh-var(--frame-top))] gap-4 sm:py-5')}>
        <PageHeader
          icon={MessagesSquare}
          title="إدارة الدردشة"
          description="مراقبة وإدارة جميع أنظمة الدردشة في المنصة"
          actions={<ChatSwitch id="chat-toggle" />}
        />
        <Tabs value={tab} onValueChange={setTab} className={cn(isAnswering && 'min-h-0 flex-1')}>
          <TabsList>
            {tabs.map(([value, label]) => (
              <TabsTrigger key={value} value={value} staysInView data-testid={`tab-${value}`}>
                {label} {value === 'support' && <CountBadge count={numberOf(support?.unreadFromUsers)} most={9} />}
              </TabsTrigger>
            ))}
          </TabsList>
          <TabsContent value="overview" className="flex flex-col gap-4">
            <CountTiles read={stats} counts={counts} className="lg:grid-cols-3" />
            <ChatStatusCard />
          </TabsContent>
          <TabsContent value="support" className={cn('flex flex-col gap-4', isAnswering && 'min-h-0 flex-1')}>
            <SupportTickets list={tickets} openId={ticketId} onOpen={open} onClose={close} translation={translation} />
          </TabsContent>
          <TabsContent value="messages">
            <TitledCard
              title="مراقبة الرسائل"
              description="فقط محادثات P2P والتحديات يمكن مراقبتها"
              layout="flex flex-col gap-3 text-sm"
            >
              <Notice icon={ShieldCheck}>لا توفر لوحة الإدارة أي طريقة لقراءة المحادثات الخاصة بين المستخدمين.</Notice>
              <p className="text-muted-foreground">
                للاطلاع على محادثات P2P والتحديات، استخدم أقسام إدارة P2P والتحديات المخصصة.
              </p>
            </TitledCard>
          </TabsContent>
          <TabsContent value="ai-agent" className="flex flex-col gap-4">
            <AgentTab data={agentData} chat={agentChat} />
          </TabsContent>
          <TabsContent value="features" className="flex flex-col gap-4">
            <ChatFeaturesTab />
          </TabsContent>
          <TabsContent value="filter">
            <BannedWordsTab />
          </TabsContent>
          <TabsContent value="settings">
            <ChatSettingsTab />
          </TabsContent>
        </Tabs>
      </Page>
      {/* Outside of the page above: with an open ticket it is as high as the screen, and has no room for them. */}
      {tab === 'support' && (
        <Page width="wide" className="pt-0 sm:pt-0">
          <AutoRepliesCard />
        </Page>
      )}
    </ArabicTexts>
  )
}
