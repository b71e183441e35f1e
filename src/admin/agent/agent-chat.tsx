import { Send } from 'lucide-react'
import { type ReactNode, useState } from 'react'
import { AgentCard } from '@/admin/agent/agent-cards'
import { AGENT, readReply, reportQuery } from '@/admin/agent/agent-reads'
import { arabicWords } from '@/admin/shared/arabic-failure'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { TextFormRow } from '@/core/parts/text-form-row'
import { dateIn } from '@/core/translation/format-date'
import { Button } from '@/kit/button'
import { ChatBubble, ChatText } from '@/kit/chat'
import { Form } from '@/kit/form'
import { Spinner } from '@/kit/spinner'
import { toast } from '@/kit/toast-manager'

interface AgentChatMessage {
  id: string
  role: 'admin' | 'agent'
  message: string
  at: string
  about: string
}

/** A conversation with the agent. The page holds it, so that it is still there when its tab is opened again. */
export function useAgentChat(context: () => Record<string, string> = () => ({})) {
  const [transcript, setTranscript] = useState<AgentChatMessage[]>([])
  const [text, setText] = useState('')
  const add = (role: AgentChatMessage['role'], entry: Omit<AgentChatMessage, 'id' | 'role'>) =>
    setTranscript((held) => [...held, { ...entry, role, id: `${Date.now()}-${held.length}` }])
  const asking = useApiAction((message: string) => askApi('POST', `${AGENT}/chat`, { message, ...context() }), {
    refreshes: [reportQuery.queryKey],
    ...arabicWords,
    onFailure: (_, message) => setText((typed) => typed || message),
    then: (answer) => {
      const { isFallback, ...reply } = readReply(answer)
      add('agent', reply)
      if (isFallback) {
        toast({ title: 'وضع احتياطي', description: 'تم استخدام المحرك المحلي لأن خدمة AI الخارجية غير متاحة حالياً.' })
      }
    },
  })
  const send = () => {
    const message = text.trim()
    if (message === '' || asking.isSending) return
    add('admin', { message, at: new Date().toISOString(), about: '' })
    setText('')
    asking.run(message)
  }
  return { transcript, text, setText, isAwaiting: asking.isSending, send }
}

interface AgentChatCardProps {
  chat: ReturnType<typeof useAgentChat>
  title: string
  description: string
  /** Shows below each reply what the agent made of the question. */
  isDetailed?: boolean
  children?: ReactNode
}

export function AgentChatCard({ chat, title, description, isDetailed = false, children }: AgentChatCardProps) {
  const { transcript, text, setText, isAwaiting, send } = chat
  return (
    <AgentCard title={title} description={description}>
      {children}
      <div
        role="log"
        tabIndex={0}
        aria-label={title}
        className="flex h-80 flex-col-reverse gap-2 overflow-y-auto rounded-md border p-3"
      >
        {isAwaiting && (
          <p className="flex items-center gap-2 text-sm text-muted-foreground" role="status">
            <Spinner className="size-4" aria-hidden /> جاري توليد الرد...
          </p>
        )}
        {transcript.length === 0 && (
          <p className="m-auto text-center text-sm text-muted-foreground">
            لا توجد محادثات بعد. ابدأ برسالة مثل: اعطني ملخص أداء البوت اليوم.
          </p>
        )}
        {transcript.toReversed().map(({ id, role, message, at, about }) => (
          <ChatBubble
            key={id}
            from={role === 'admin' ? 'own' : 'other'}
            author={null}
            time={<time dateTime={at}>{dateIn('ar-EG', at, { hour: '2-digit', minute: '2-digit' })}</time>}
          >
            <ChatText>{message}</ChatText>
            {isDetailed && about && (
              <p dir="ltr" className="text-xs text-muted-foreground">
                {about}
              </p>
            )}
          </ChatBubble>
        ))}
      </div>
      <Form className="flex items-end gap-2" onSubmit={send}>
        <div className="min-w-0 flex-1">
          <TextFormRow
            id="agent-question"
            label={<span className="sr-only">اسأل</span>}
            placeholder="اسأل عن تقارير AI أو مشاكل اللعب المنفرد..."
            dir="auto"
            value={text}
            onValueChange={setText}
            data-testid="input-agent-question"
          />
        </div>
        <Button type="submit" disabled={text.trim() === '' || isAwaiting} data-testid="button-ask-agent">
          <Send aria-hidden /> إرسال
        </Button>
      </Form>
    </AgentCard>
  )
}
