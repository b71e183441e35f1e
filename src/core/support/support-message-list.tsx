import { Headset } from 'lucide-react'
import { useEffect, useRef } from 'react'
import { SupportMessageBubble } from '@/core/support/support-message-bubble'
import type { SupportMessage } from '@/core/support/support-records'
import { useI18n } from '@/core/translation/i18n-provider'
import type { MessageTranslation } from '@/core/translation/use-message-translation'
import { Spinner } from '@/kit/spinner'

interface SupportMessageListProps {
  messages: SupportMessage[]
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

export function SupportMessageList({ messages, isLoading, translation }: SupportMessageListProps) {
  const { t } = useI18n()
  const list = useRef<HTMLDivElement>(null)
  useEffect(() => {
    if (list.current !== null) list.current.scrollTop = 0
  }, [messages.length])

  if (isLoading) {
    return (
      <div className="flex flex-1 items-center justify-center" role="status" aria-label={t('common.loading')}>
        <Spinner />
      </div>
    )
  }
  if (messages.length === 0) return <Welcome />
  return (
    // Reversed, the list begins at its end and stays there while translations and pictures make it longer.
    <div
      ref={list}
      role="log"
      aria-label={t('support.technicalSupport')}
      tabIndex={0}
      className="flex min-h-0 flex-1 flex-col-reverse overflow-y-auto overscroll-contain p-3"
    >
      <ul className="mb-auto flex flex-col gap-2">
        {messages.map((message) => (
          <SupportMessageBubble key={message.id} message={message} translation={translation} />
        ))}
      </ul>
    </div>
  )
}
