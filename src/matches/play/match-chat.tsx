import { MessageCircle } from 'lucide-react'
import { useState } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { ChatLines } from '@/games/match/chat-history-sheet'
import { ChatInput } from '@/games/match/chat-input'
import { GameChat } from '@/games/match/game-chat'
import type { SendGameChat } from '@/games/match/game-chat-records'
import { gameChatTexts } from '@/games/match/game-chat-texts'
import { CountBadge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { Sheet, SheetContent, SheetTitle } from '@/kit/sheet'
import type { PlayScene } from '@/matches/table/play-scene'
import { QUICK_MESSAGES } from '@/matches/play/quick-messages'

interface MatchChatProps {
  scene: PlayScene
  onSend: SendGameChat
}

/** Players of chess and domino talk under the board; on the narrowest screens chess and backgammon keep it behind a button. */
export function MatchChat({ scene, onSend }: MatchChatProps) {
  const { language } = useI18n()
  const { challenge, room, userId, isSpectator } = scene
  const { gameType } = challenge
  if (isSpectator) return null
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
          />
        </div>
      )}
      {isBehindButton && <ChatBehindButton scene={scene} onSend={onSend} />}
    </>
  )
}

function ChatBehindButton({ scene, onSend }: MatchChatProps) {
  const { localized, dir } = useI18n()
  const [isOpen, setOpen] = useState(false)
  const { chat } = scene.room
  return (
    <>
      <Button
        size="icon"
        aria-label={localized('Chat', 'الدردشة')}
        title={localized('Live Chat', 'الدردشة المباشرة')}
        onClick={() => setOpen(true)}
        className={cn(
          'fixed end-4 bottom-[calc(env(safe-area-inset-bottom)+5rem)] z-30 size-12 rounded-full shadow-lg shadow-black/30 sm:hidden',
          // It may lie over a clock: what has nothing to tell lets it through.
          chat.length === 0 && 'opacity-50',
        )}
        data-testid="button-mobile-open-chat-player"
      >
        <MessageCircle aria-hidden />
        <CountBadge count={chat.length} className="absolute -end-1 -top-1" />
      </Button>
      <Sheet open={isOpen} onOpenChange={setOpen}>
        <SheetContent side="bottom" dir={dir} className="lg:hidden">
          <ChatInSheet scene={scene} onSend={onSend} />
        </SheetContent>
      </Sheet>
    </>
  )
}

function ChatInSheet({ scene, onSend }: MatchChatProps) {
  const { language, localized } = useI18n()
  const [text, setText] = useState('')
  const texts = gameChatTexts(language)
  const { chat } = scene.room
  return (
    <>
      <SheetTitle>
        {localized('Match Chat', 'دردشة المباراة')}{' '}
        <span className="tabular text-sm font-normal text-muted-foreground">({chat.length})</span>
      </SheetTitle>
      <ChatLines messages={chat} ownId={scene.userId} texts={texts} disabled={false} className="flex-1" />
      <div className="-mx-4 flex shrink-0 gap-2 overflow-x-auto px-4 py-1">
        {QUICK_MESSAGES.map(({ key, en, ar }) => {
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
        text={text}
        onTextChange={setText}
        onSend={(message) => onSend(message)}
        placeholder={texts.placeholder}
        sendLabel={texts.send}
        inputTestId="input-match-chat"
        sendTestId="button-send-match-chat"
      />
    </>
  )
}
