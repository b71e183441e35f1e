import { useQuery } from '@tanstack/react-query'
import { MessagesSquare, ShieldCheck } from 'lucide-react'
import { useState } from 'react'
import { useAgentChat } from '@/admin/agent/agent-chat'
import { useAgentData } from '@/admin/agent/use-agent-data'
import { AgentTab } from '@/admin/platform/chat-management/agent-tab'
import { AutoRepliesCard } from '@/admin/platform/chat-management/auto-replies-card'
import { ChatFeaturesTab } from '@/admin/platform/chat-management/chat-features'
import { chatStatsQuery, supportStatsQuery } from '@/admin/platform/chat-management/chat-reads'
import { BannedWordsTab, ChatSettingsTab, ChatStatusCard, ChatSwitch } from '@/admin/platform/chat-management/chat-rules'
import { SupportTickets } from '@/admin/platform/chat-management/support-tickets'
import { useSupportAlerts } from '@/admin/platform/chat-management/use-support-alerts'
import { ArabicPage } from '@/admin/shared/page-language'
import { CountBadge } from '@/kit/badge'
import { Card, CardContent, CardDescription, CardHeader, CardTitle } from '@/kit/card'
import { Notice } from '@/kit/notice'
import { Page, PageHeader, StatTile } from '@/kit/page'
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

/** The platform's chats: tickets, rules and paid extras. */
export default function ChatManagementPage() {
  const [tab, setTab] = useState('overview')
  const [openId, setOpenId] = useState<string | null>(null)
  const { data: stats } = useQuery(chatStatsQuery)
  const { data: support } = useQuery({ ...supportStatsQuery, enabled: tab === 'overview' || tab === 'support' })
  // Both outlive a hidden tab.
  const agentData = useAgentData()
  const agentChat = useAgentChat()
  useSupportAlerts(openId)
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
                {label} {value === 'support' && <CountBadge count={support?.unread ?? 0} most={9} />}
              </TabsTrigger>
            ))}
          </TabsList>
          <TabsContent value="overview" className="flex flex-col gap-4">
            <div className="grid grid-cols-2 gap-3 lg:grid-cols-3">
              {(stats ?? []).map(({ label, value }) => (
                <StatTile key={label} label={label} value={value} />
              ))}
            </div>
            <ChatStatusCard />
          </TabsContent>
          <TabsContent value="support" className="flex flex-col gap-4">
            <SupportTickets openId={openId} onOpen={setOpenId} />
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
