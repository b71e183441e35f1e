import { useI18n } from '@/core/translation/i18n-provider'
import { ChatInput } from '@/games/match/chat-input'
import type { GameChatMessage } from '@/games/match/game-chat-records'
import { ChatLines } from '@/matches/table/chat-lines'

const MOST_LINES = 40
const MOST_CHARACTERS = 300

export interface SideChatField {
  text: string
  onTextChange: (text: string) => void
  /** False: the text hasn't gone out and stays. */
  onSend: (text: string) => boolean
  canSend: boolean
}

export function SideChat({ lines, field }: { lines: readonly GameChatMessage[]; field?: SideChatField }) {
  const { localized } = useI18n()
  const title = localized('Live Match Chat', 'الدردشة المباشرة')
  return (
    <section className="flex shrink-0 flex-col gap-3">
      <h3 className="text-sm font-semibold">{title}</h3>
      <ChatLines
        lines={lines.slice(-MOST_LINES)}
        title={title}
        empty={localized('No messages yet', 'لا توجد رسائل حتى الآن')}
        className="max-h-60 rounded-md bg-muted p-3 lg:max-h-36"
        lineTestId="side-chat-line"
      />
      {field && (
        <>
          <ChatInput
            text={field.text}
            onTextChange={field.onTextChange}
            onSend={field.onSend}
            placeholder={localized('Write a message to viewers...', 'اكتب رسالة للمشاهدين...')}
            sendLabel={localized('Send', 'إرسال')}
            maxLength={MOST_CHARACTERS}
            disabled={!field.canSend}
            inputTestId="input-side-chat"
            sendTestId="button-send-side-chat"
          />
          {!field.canSend && (
            <p className="text-xs text-muted-foreground">
              {localized('Sign in to participate in live chat.', 'سجّل الدخول للمشاركة في الدردشة المباشرة.')}
            </p>
          )}
        </>
      )}
    </section>
  )
}
