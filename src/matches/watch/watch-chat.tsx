import { useState } from 'react'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { ChatInput } from '@/games/match/chat-input'
import { Badge } from '@/kit/badge'
import { Dialog, DialogContent, DialogHeader, DialogTitle } from '@/kit/dialog'
import { ScrollToEnd } from '@/kit/scroll-to-end'
import type { RoomChatLine } from '@/matches/room/room-records'
import { ChatLines } from '@/matches/side-panel/chat-lines'

const MOST_CHARACTERS = 300

interface WatchChatProps {
  open: boolean
  onClose: () => void
  lines: readonly RoomChatLine[]
  /** False: the text hasn't gone out and stays. */
  onSend: (text: string) => boolean
}

/** The live chat where the side panel is far below the board. */
export function WatchChat({ open, onClose, lines, onSend }: WatchChatProps) {
  const { localized, dir } = useI18n()
  const { user } = useAuth()
  const title = localized('Live Match Chat', 'الدردشة المباشرة للمباراة')
  return (
    <Dialog open={open} onOpenChange={onClose}>
      <DialogContent dir={dir} className="lg:hidden" data-testid="watch-chat">
        <DialogHeader>
          <DialogTitle>
            {title}{' '}
            <Badge variant="secondary" className="tabular align-middle">
              {lines.length}
            </Badge>
          </DialogTitle>
        </DialogHeader>
        <ScrollToEnd newest={lines.at(-1)?.id} role="log" aria-label={title} className="max-h-[65dvh] min-h-24">
          {lines.length === 0 ? (
            <p className="py-6 text-center text-sm text-muted-foreground">
              {localized(
                'No messages yet — live chat will appear here for all spectators.',
                'لا توجد رسائل بعد — ستظهر رسائل الدردشة هنا لكل المشاهدين.',
              )}
            </p>
          ) : (
            <ChatLines lines={lines} lineTestId="watch-chat-line" />
          )}
        </ScrollToEnd>
        {user ? (
          <ChatField onSend={onSend} />
        ) : (
          <p className="text-sm text-muted-foreground">
            {localized('Sign in to participate in the live chat.', 'سجّل الدخول للمشاركة في الدردشة المباشرة.')}
          </p>
        )}
      </DialogContent>
    </Dialog>
  )
}

function ChatField({ onSend }: Pick<WatchChatProps, 'onSend'>) {
  const { localized } = useI18n()
  const [text, setText] = useState('')
  return (
    <ChatInput
      text={text}
      onTextChange={setText}
      onSend={onSend}
      placeholder={localized('Write a message to the viewers...', 'اكتب رسالة للمشاهدين...')}
      sendLabel={localized('Send', 'إرسال')}
      maxLength={MOST_CHARACTERS}
      inputTestId="input-watch-chat"
      sendTestId="button-send-watch-chat"
    />
  )
}
