import { useState } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { ChatInput } from '@/games/match/chat-input'
import { ScrollToEnd } from '@/kit/scroll-to-end'
import type { RoomChatLine } from '@/matches/room/room-records'

const MOST_LINES = 40
const MOST_CHARACTERS = 300

/** A time as it came: a date-time text or milliseconds. */
export function chatTimeText(timestamp: string, language: string): string {
  const time = new Date(/^\d+$/.test(timestamp) ? Number(timestamp) : timestamp)
  if (Number.isNaN(time.getTime())) return ''
  return time.toLocaleTimeString(language === 'ar' ? 'ar-EG' : 'en-US', { hour: '2-digit', minute: '2-digit' })
}

interface SideChatProps {
  lines: readonly RoomChatLine[]
  onSend?: (text: string) => void
  canSend: boolean
}

export function SideChat({ lines, onSend, canSend }: SideChatProps) {
  const { localized, language } = useI18n()
  const [text, setText] = useState('')
  const title = localized('Live Match Chat', 'الدردشة المباشرة')
  return (
    <section className="flex flex-col gap-3">
      <h4 className="text-sm font-semibold">{title}</h4>
      <ScrollToEnd newest={lines.at(-1)?.id} role="log" aria-label={title} className="max-h-60 rounded-md bg-muted p-3">
        {lines.length === 0 ? (
          <p className="py-4 text-center text-sm text-muted-foreground">{localized('No messages yet', 'لا توجد رسائل حتى الآن')}</p>
        ) : (
          <ul className="flex flex-col gap-2.5">
            {lines.slice(-MOST_LINES).map(({ id, username, timestamp, message }) => (
              <li key={id} className="text-sm" data-testid="side-chat-line">
                <p className="flex min-w-0 items-baseline gap-2 text-xs text-muted-foreground">
                  <span dir="auto" className="truncate font-medium">
                    {username}
                  </span>
                  <bdi className="tabular shrink-0">{chatTimeText(timestamp, language)}</bdi>
                </p>
                <p dir="auto" className="wrap-anywhere">
                  {message}
                </p>
              </li>
            ))}
          </ul>
        )}
      </ScrollToEnd>
      {onSend && (
        <>
          <ChatInput
            text={text}
            onTextChange={setText}
            onSend={onSend}
            placeholder={localized('Write a message to viewers...', 'اكتب رسالة للمشاهدين...')}
            sendLabel={localized('Send', 'إرسال')}
            maxLength={MOST_CHARACTERS}
            disabled={!canSend}
            inputTestId="input-side-chat"
            sendTestId="button-send-side-chat"
          />
          {!canSend && (
            <p className="text-xs text-muted-foreground">
              {localized('Sign in to participate in live chat.', 'سجّل الدخول للمشاركة في الدردشة المباشرة.')}
            </p>
          )}
        </>
      )}
    </section>
  )
}
