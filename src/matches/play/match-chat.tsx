/*
 * Gives players their match chat, either open under the board or in a sheet behind a button,
 * depending on game and screen width. Messages come from the room in the scene. The draft and the
 * sending belong to the caller, so both forms of the chat work on the same draft, and closing the
 * sheet leaves it in the caller's hands.
 */
import { useState } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { ChatHistory } from '@/games/match/chat-history-sheet'
import { ChatInput } from '@/games/match/chat-input'
import { GameChat } from '@/games/match/game-chat'
import type { ChatDraft, SendGameChat } from '@/games/match/game-chat-records'
import { gameChatTexts } from '@/games/match/game-chat-texts'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { Sheet, SheetContent, SheetTitle } from '@/kit/sheet'
import { QUICK_MESSAGES } from '@/matches/play/quick-messages'
import { ChatButton } from '@/matches/table/floating-buttons'
import type { PlayScene } from '@/matches/table/play-scene'

interface MatchChatProps {
  scene: PlayScene
  draft: ChatDraft
  onSend: SendGameChat
}

/** Under the board in chess and domino; on phones a button opens it in chess and backgammon. */
export function MatchChat({ scene, draft, onSend }: MatchChatProps) {
  const { language } = useI18n()
  const { challenge, room, userId, isSpectator } = scene
  const { gameType } = challenge
  // Spectators get no chat from here.
  if (isSpectator) return null
  // The two flags overlap for chess only: there the open chat is hidden below `sm` and the button
  // from `sm` on, so one of them shows at a time. Domino has the open chat at each width,
  // backgammon only the button, and other games neither.
  const isUnderBoard = gameType === 'chess' || gameType === 'domino'
  const isBehindButton = gameType === 'chess' || gameType === 'backgammon'
  return (
    <>
      {isUnderBoard && (
        <div className={isBehindButton ? 'max-sm:hidden' : undefined}>
          <GameChat
            messages={room.chat}
            onSendMessage={onSend}
            quickMessages={QUICK_MESSAGES}
            language={language}
            currentUserId={userId}
            draft={draft}
          />
        </div>
      )}
      {isBehindButton && <ChatBehindButton scene={scene} draft={draft} onSend={onSend} />}
    </>
  )
}

/**
 * Keeps nothing but whether the sheet is open. The button counts all lines of the chat, not the
 * unread ones.
 */
function ChatBehindButton(props: MatchChatProps) {
  const { scene } = props
  const [isOpen, setOpen] = useState(false)
  return (
    <>
      <ChatButton
        lineCount={scene.room.chat.length}
        onClick={() => setOpen(true)}
        // In the same row as the buttons to resign and to offer a draw.
        className={cn('z-30 ms-auto opacity-100 sm:hidden', scene.canAct && scene.isPlaying && '-mt-14')}
        testId="button-mobile-open-chat-player"
      />
      <Sheet open={isOpen} onOpenChange={setOpen}>
        <SheetContent side="bottom" className="lg:hidden">
          <ChatInSheet {...props} />
        </SheetContent>
      </Sheet>
    </>
  )
}

/**
 * The sheet's content: the history, a row of quick messages that scrolls sideways, and the input.
 */
function ChatInSheet({ scene, draft, onSend }: MatchChatProps) {
  const { language, localized } = useI18n()
  const texts = gameChatTexts(language)
  const { chat } = scene.room
  return (
    <>
      <SheetTitle>
        {localized('Match Chat', 'دردشة المباراة')}{' '}
        <span className="tabular text-sm font-normal text-muted-foreground">({chat.length})</span>
      </SheetTitle>
      <ChatHistory messages={chat} ownId={scene.userId} texts={texts} disabled={false} className="flex-1" />
      <div className="-mx-4 flex shrink-0 gap-2 overflow-x-auto px-4 py-1">
        {QUICK_MESSAGES.map(({ key, en, ar }) => {
          // The text goes out in the sender's language, along with the message's key. A typed
          // message is sent as text alone, without the flag and the key.
          const message = language === 'ar' ? ar : en
          return (
            <Button
              key={key}
              variant="secondary"
              size="sm"
              className="rounded-full"
              onClick={() => onSend(message, true, key)}
              data-testid={`quick-message-${key}`}
            >
              {message}
            </Button>
          )
        })}
      </div>
      <ChatInput
        {...draft}
        onSend={(message) => onSend(message)}
        placeholder={texts.placeholder}
        sendLabel={texts.send}
        inputTestId="input-match-chat"
        sendTestId="button-send-match-chat"
      />
    </>
  )
}
