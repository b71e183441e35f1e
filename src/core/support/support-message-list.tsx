/*
 * Draws the support conversation in one of three states: a spinner, a welcome, or the list of
 * messages. The server's records come in as `messages`, while `sent` holds ready-made elements
 * that go in at the list's end. The translation object is only handed through to the bubbles.
 */
import { Headset } from 'lucide-react'
import type { ReactNode } from 'react'
import { SupportMessageBubble } from '@/core/support/support-message-bubble'
import type { SupportMessage } from '@/core/support/support-records'
import { useI18n } from '@/core/translation/i18n-provider'
import type { MessageTranslation } from '@/core/translation/use-message-translation'
import { MessageList } from '@/kit/message-list'
import { Spinner } from '@/kit/spinner'

interface SupportMessageListProps {
  messages: SupportMessage[]
  sent: ReactNode[]
  isLoading: boolean
  translation: MessageTranslation
}

function Welcome() {
  const { t } = useI18n()
  return (
    <div className="m-auto flex max-w-64 flex-col items-center gap-2 text-center">
      <span className="flex size-14 items-center justify-center rounded-full bg-primary/12 text-primary-text">
        <Headset className="size-7" aria-hidden />
      </span>
      <p className="font-medium">{t('support.welcomeMessage')}</p>
      <p className="text-sm text-muted-foreground">{t('support.welcomeSubtext')}</p>
    </div>
  )
}

export function SupportMessageList({ messages, sent, isLoading, translation }: SupportMessageListProps) {
  const { t } = useI18n()
  // One entry in `sent` is enough to skip the spinner, so what the player has just written stays
  // visible while the records load.
  if (isLoading && sent.length === 0) {
    return (
      <div className="flex flex-1 items-center justify-center" role="status" aria-label={t('common.loading')}>
        <Spinner />
      </div>
    )
  }
  // While loading this is reached only with something in `sent`, so a sum of 0 means that no
  // loading is going on.
  if (messages.length + sent.length === 0) return <Welcome />
  return (
    <MessageList label={t('support.technicalSupport')} messages={messages} keyOf={({ id }) => id} end={sent}>
      {(message) => <SupportMessageBubble message={message} translation={translation} count={messages.length} />}
    </MessageList>
  )
}
