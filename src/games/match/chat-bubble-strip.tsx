/*
 * Shows chat messages as short-lived bubbles above the game. The strip turns changes of its props
 * into events for the `stepChatBubbles` reducer, which decides what is shown; each bubble runs its
 * own timers and reports back by its key when its time is up.
 */
import { useEffect, useEffectEvent, useReducer, useState } from 'react'
import { noBubbles, stepChatBubbles } from '@/games/match/chat-bubbles'
import type { GameChatMessage } from '@/games/match/game-chat-records'
import { SenderAvatar } from '@/games/match/sender-avatar'
import { cn } from '@/kit/cn'

/**
 * Milliseconds. The 500 between the two leave room for the `duration-500` transition, so a bubble
 * is removed once it has faded.
 */
const FADES_AFTER = 2500
const GONE_AFTER = 3000

interface ChatBubbleStripProps {
  messages: readonly GameChatMessage[]
  isOn: boolean
  ownId: string | undefined
}

/** The newest messages for a moment, over the game and out of the pointer's way. */
export function ChatBubbleStrip({ messages, isOn, ownId }: ChatBubbleStripProps) {
  const [bubbles, tell] = useReducer(stepChatBubbles, noBubbles)
  // When the strip mounts switched on, both effects run. This one shows the newest message and
  // counts the whole list, so the `list-changed` after it finds nothing to add.
  useEffect(() => {
    tell(isOn ? { type: 'switched-on', messages } : { type: 'switched-off' })
  }, [isOn])
  // Depends on the length alone: a new array with as many messages tells nothing. While off,
  // arrivals aren't counted either, as switching on starts from the newest.
  useEffect(() => {
    if (isOn) tell({ type: 'list-changed', messages })
  }, [messages.length])
  return (
    <div
      aria-live="polite"
      className="pointer-events-none absolute inset-x-0 bottom-full flex h-48 flex-col justify-end gap-1 overflow-hidden mask-t-from-90% px-2 pb-1"
    >
      {bubbles.shown.map(({ key, message }) => (
        <Bubble
          key={key}
          message={message}
          isOwn={message.senderId === ownId}
          onGone={() => tell({ type: 'faded', key })}
        />
      ))}
    </div>
  )
}

function Bubble({ message, isOwn, onGone }: { message: GameChatMessage; isOwn: boolean; onGone: () => void }) {
  const [isFading, setIsFading] = useState(false)
  // The strip passes a new `onGone` on each render; this calls the latest one without restarting
  // the timers.
  const leave = useEffectEvent(onGone)
  useEffect(() => {
    const fading = setTimeout(() => setIsFading(true), FADES_AFTER)
    const gone = setTimeout(() => leave(), GONE_AFTER)
    // A bubble can be pushed out by newer ones before its time, and its timers go with it.
    return () => {
      clearTimeout(fading)
      clearTimeout(gone)
    }
  }, [])
  return (
    <div
      className={cn(
        'flex max-w-[170px] shrink-0 animate-enter items-end gap-1.5 transition-[opacity,translate] duration-500 sm:max-w-[220px]',
        isOwn ? 'self-end' : 'self-start',
        isFading && '-translate-y-2 opacity-0',
      )}
    >
      {!isOwn && <SenderAvatar message={message} size={24} />}
      <div
        className={cn(
          'min-w-0 rounded-lg px-2.5 py-0.5 text-sm leading-tight shadow-md shadow-black/25',
          isOwn ? 'bg-primary text-primary-foreground' : 'border bg-popover text-popover-foreground',
          message.isQuickMessage && 'border-transparent bg-amber-700 text-xs font-bold text-white',
        )}
      >
        {!isOwn && <span className="block truncate text-xs leading-tight font-medium opacity-90">{message.senderName}</span>}
        <span dir="auto" className="line-clamp-2 wrap-anywhere">
          {message.message}
        </span>
      </div>
    </div>
  )
}
