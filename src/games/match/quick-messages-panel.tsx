/*
 * Lists ready-made chat messages in a scrolling two-column grid of buttons. The panel keeps no
 * state: a press hands the text and its key to onChoose, and closing is left to onClose, so the
 * caller decides whether a choice also closes it.
 */
import { X } from 'lucide-react'
import type { QuickMessage } from '@/games/match/game-chat-records'
import type { GameChatTexts } from '@/games/match/game-chat-texts'
import { Button } from '@/kit/button'

interface QuickMessagesPanelProps {
  quickMessages: readonly QuickMessage[]
  language: string
  texts: GameChatTexts
  /**
   * Locks the close button as well as the messages.
   */
  disabled: boolean
  onChoose: (text: string, key: string) => void
  onClose: () => void
}

export function QuickMessagesPanel(props: QuickMessagesPanelProps) {
  const { quickMessages, language, texts, disabled, onChoose, onClose } = props
  return (
    <section aria-label={texts.quickMessages} className="flex flex-col gap-1 p-3 pt-1">
      <header className="flex items-center justify-between">
        <h3 className="text-sm font-semibold">{texts.quickMessages}</h3>
        <Button variant="ghost" size="icon" className="-me-2" aria-label={texts.close} disabled={disabled} onClick={onClose}>
          <X aria-hidden />
        </Button>
      </header>
      <div className="grid max-h-[140px] grid-cols-2 gap-2 overflow-y-auto overscroll-contain">
        {quickMessages.map((quick) => {
          // A language other than Arabic gets the English text. The same value is shown and passed
          // to onChoose, so the caller receives exactly what the user pressed.
          const text = language === 'ar' ? quick.ar : quick.en
          return (
            <Button
              key={quick.key}
              variant="secondary"
              data-testid={`quick-message-${quick.key}`}
              disabled={disabled}
              onClick={() => onChoose(text, quick.key)}
              className="h-auto min-h-11 px-2 py-1 whitespace-normal"
            >
              {text}
            </Button>
          )
        })}
      </div>
    </section>
  )
}
