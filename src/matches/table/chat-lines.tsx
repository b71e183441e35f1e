import { useI18n } from '@/core/translation/i18n-provider'
import type { GameChatMessage } from '@/games/match/game-chat-records'
import { ScrollToEnd } from '@/kit/scroll-to-end'
import { WrittenText } from '@/kit/written-text'

/** Of a date-time text or milliseconds. */
function chatTimeText(createdAt: string, language: string): string {
  const time = new Date(/^\d+$/.test(createdAt) ? Number(createdAt) : createdAt)
  if (Number.isNaN(time.getTime())) return ''
  return time.toLocaleTimeString(language === 'ar' ? 'ar-EG' : 'en-US', { hour: '2-digit', minute: '2-digit' })
}

interface ChatLinesProps {
  lines: readonly GameChatMessage[]
  title: string
  /** Shown before the first line. */
  empty: string
  className: string
  lineTestId: string
}

/** The chat of a match, oldest line first; opens at its end. */
export function ChatLines({ lines, title, empty, className, lineTestId }: ChatLinesProps) {
  const { language } = useI18n()
  return (
    <ScrollToEnd newest={lines.at(-1)?.id} role="log" aria-label={title} className={className}>
      {lines.length === 0 && <p className="py-5 text-center text-sm text-muted-foreground lg:py-0">{empty}</p>}
      <ul className="flex flex-col gap-2.5 empty:hidden">
        {lines.map(({ id, senderName, createdAt, message }) => (
          <li key={id} className="text-sm" data-testid={lineTestId}>
            <p className="flex min-w-0 items-baseline gap-2 text-xs text-muted-foreground">
              <span dir="auto" className="truncate font-medium">
                {senderName}
              </span>
              <bdi className="tabular shrink-0">{chatTimeText(createdAt, language)}</bdi>
            </p>
            <p dir="auto" className="wrap-anywhere">
              <WrittenText>{message}</WrittenText>
            </p>
          </li>
        ))}
      </ul>
    </ScrollToEnd>
  )
}
