import { useQuery } from '@tanstack/react-query'
import { Ban, CalendarClock, CalendarDays, Gamepad2, MessageSquare, MessagesSquare, ShieldCheck, Users } from 'lucide-react'
import { useState } from 'react'
import { useAgentChat } from '@/admin/agent/agent-chat'
import { useAgentData } from '@/admin/agent/use-agent-data'
import { AgentTab, useAgentReadsAhead } from '@/admin/platform/chat-management/agent-tab'
import { AutoRepliesCard } from '@/admin/platform/chat-management/auto-replies-card'
import { ChatFeaturesTab } from '@/admin/platform/chat-management/chat-features'
import { chatStatsQuery, supportStatsQuery } from '@/admin/platform/chat-management/chat-reads'
import { BannedWordsTab, ChatSettingsTab, ChatStatusCard, ChatSwitch } from '@/admin/platform/chat-management/chat-rules'
import { CountTiles } from '@/admin/platform/chat-management/count-tiles'
import { SupportTickets } from '@/admin/platform/chat-management/support-tickets'
import { useSupportAlerts } from '@/admin/platform/chat-management/use-support-alerts'
import { useSupportDesk } from '@/admin/platform/chat-management/use-support-desk'
import { ArabicPage } from '@/admin/shared/page-language'
import { numberOf } from '@/core/records/read-values'
import { CountBadge } from '@/kit/badge'
import { Card, CardContent, CardDescription, CardHeader, CardTitle } from '@/kit/card'
import { Notice } from '@/kit/notice'
import { Page, PageHeader } from '@/kit/page'
import { Tabs, TabsContent, TabsList, TabsTrigger } from '@/kit/tabs'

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

/** The platform's chats: tickets, rules and paid extras. */
export default function ChatManagementPage() {
  const [tab, setTab] = useState('overview')
  const stats = useQuery(chatStatsQuery)
  const { data: support } = useQuery({ ...supportStatsQuery, enabled: tab === 'overview' || tab === 'support' })
  useAgentReadsAhead(tab === 'overview')
  // These outlive a hidden tab.
  const agentData = useAgentData()
  const agentChat = useAgentChat()
  const desk = useSupportDesk()
  useSupportAlerts(desk.openId)
  return (
    <ArabicPage>
      <Page width="wide">
        <PageHeader
          icon={MessagesSquare}
          title="إدارة الدردشة"
          description="مراقبة وإدارة جميع أنظمة الدردشة في المنصة"
          actions={<ChatSwitch id="chat-toggle" />}
        />
        <Tabs value={tab} onValueChange={setTab}>
          <TabsList>
            {tabs.map(([value, label]) => (
              <TabsTrigger key={value} value={value} data-testid={`tab-${value}`}>
                {label} {value === 'support' && <CountBadge count={numberOf(support?.unreadFromUsers)} most={9} />}
              </TabsTrigger>
            ))}
          </TabsList>
          <TabsContent value="overview" className="flex flex-col gap-4">
            <CountTiles read={stats} counts={counts} className="lg:grid-cols-3" />
            <ChatStatusCard />
          </TabsContent>
          <TabsContent value="support" className="flex flex-col gap-4">
            <SupportTickets desk={desk} />
            <AutoRepliesCard />
          </TabsContent>
          <TabsContent value="messages">
            <Card>
              <CardHeader>
                <CardTitle>مراقبة الرسائل</CardTitle>
                <CardDescription>فقط محادثات P2P والتحديات يمكن مراقبتها</CardDescription>
              </CardHeader>
              <CardContent className="flex flex-col gap-3 text-sm">
                <Notice icon={ShieldCheck}>لا توفر لوحة الإدارة أي طريقة لقراءة المحادثات الخاصة بين المستخدمين.</Notice>
                <p className="text-muted-foreground">
                  للاطلاع على محادثات P2P والتحديات، استخدم أقسام إدارة P2P والتحديات المخصصة.
                </p>
              </CardContent>
            </Card>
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
    </ArabicPage>
  )
}
