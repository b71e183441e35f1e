import { useState } from 'react'
import { useAuth } from '@/core/session/auth-provider'
import { isSendKey } from '@/core/shell/keyboard'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Dialog, DialogContent, DialogHeader, DialogTitle } from '@/kit/dialog'
import { Input } from '@/kit/input'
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
  const placeholder = localized('Write a message to the viewers...', 'اكتب رسالة للمشاهدين...')
  const send = () => {
    if (text.trim() !== '' && onSend(text)) setText('')
  }
  return (
    <div className="flex gap-2">
      <Input
        value={text}
        onChange={(event) => setText(event.target.value)}
        onKeyDown={(event) => isSendKey(event) && send()}
        placeholder={placeholder}
        aria-label={placeholder}
        maxLength={MOST_CHARACTERS}
        enterKeyHint="send"
        autoComplete="off"
        data-testid="input-watch-chat"
      />
      <Button disabled={text.trim() === ''} onClick={send} data-testid="button-send-watch-chat">
        {localized('Send', 'إرسال')}
      </Button>
    </div>
  )
}
