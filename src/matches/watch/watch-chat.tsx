/*
 * Shows the match chat in a dialog, with the number of lines beside its title. The lines come
 * ready from the parent, while the draft and the sending belong to the watch hook, so closing the
 * dialog loses no typed text. Signed-out viewers can read, but get a sentence in place of the
 * field.
 */
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { ChatInput } from '@/games/match/chat-input'
import type { GameChatMessage } from '@/games/match/game-chat-records'
import { Badge } from '@/kit/badge'
import { Dialog, DialogContent, DialogHeader, DialogTitle } from '@/kit/dialog'
import { ChatLines } from '@/matches/table/chat-lines'
import type { ChallengeWatch } from '@/matches/watch/use-challenge-watch'

/**
 * Handed to the chat field as its maxLength.
 */
const MOST_CHARACTERS = 300

interface WatchChatProps {
  open: boolean
  onClose: () => void
  /**
   * Shown and counted as given, so any filtering has to happen before they get here.
   */
  lines: readonly GameChatMessage[]
  /**
   * Only the three members that the field needs. sendChat answers false when the text didn't go
   * out, which tells the field to keep it.
   */
  watch: Pick<ChallengeWatch, 'draft' | 'setDraft' | 'sendChat'>
}

/** The live chat where the side panel is far below the board. */
export function WatchChat({ open, onClose, lines, watch }: WatchChatProps) {
  const { localized } = useI18n()
  // Null when signed out. sendChat checks this too, so the missing field is for clarity and isn't
  // the only guard.
  const { user } = useAuth()
  // Used twice, as the dialog's heading and as the title of the list of lines.
  const title = localized('Live Match Chat', 'الدردشة المباشرة للمباراة')
  return (
    <Dialog open={open} onOpenChange={onClose}>
      <DialogContent className="lg:hidden" data-testid="watch-chat">
        <DialogHeader>
          <DialogTitle>
            {title}{' '}
            <Badge variant="secondary" className="tabular align-middle">
              {lines.length}
            </Badge>
          </DialogTitle>
        </DialogHeader>
        <ChatLines
          lines={lines}
          title={title}
          empty={localized(
            'No messages yet — live chat will appear here for all spectators.',
            'لا توجد رسائل بعد — ستظهر رسائل الدردشة هنا لكل المشاهدين.',
          )}
          className="max-h-[65dvh] min-h-24"
          lineTestId="watch-chat-line"
        />
        {user ? (
          <ChatInput
            text={watch.draft}
            onTextChange={watch.setDraft}
            onSend={watch.sendChat}
            placeholder={localized('Write a message to the viewers...', 'اكتب رسالة للمشاهدين...')}
            sendLabel={localized('Send', 'إرسال')}
            maxLength={MOST_CHARACTERS}
            inputTestId="input-watch-chat"
            sendTestId="button-send-watch-chat"
          />
        ) : (
          <p className="text-sm text-muted-foreground">
            {localized('Sign in to participate in the live chat.', 'سجّل الدخول للمشاركة في الدردشة المباشرة.')}
          </p>
        )}
      </DialogContent>
    </Dialog>
  )
}
