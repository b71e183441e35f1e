/*
 * Offers narrow screens a way down to the moves and the chat, with the newest move and a count of
 * unseen messages. An observer tells whether that place is in sight; while it is, the seen count
 * follows the message count, and the badge shows the difference.
 */
import { ChevronDown, MessageCircle } from 'lucide-react'
import { type RefObject, useEffect, useState } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { CountBadge } from '@/kit/badge'
import { Button } from '@/kit/button'

interface MovesAndChatButtonProps {
  /** The moves and the chat, which a narrow screen has below the board. */
  place: RefObject<HTMLElement | null>
  newestMove: string | undefined
  messageCount: number
}

/** Shows the newest move and the number of unseen messages; a press scrolls down to them. */
export function MovesAndChatButton({ place, newestMove, messageCount }: MovesAndChatButtonProps) {
  const { t } = useI18n()
  const [isInSight, setIsInSight] = useState(false)
  // Starts at the present count, so messages from before mounting aren't unseen. With 5 seen, a
  // count of 7 shows 2.
  const [seenCount, setSeenCount] = useState(messageCount)
  // Set while rendering, so React renders again before the old difference is painted. The
  // comparison keeps this from looping.
  if (isInSight && seenCount !== messageCount) setSeenCount(messageCount)

  useEffect(() => {
    if (place.current === null) return
    // With 0.5 the observer reports when the visible share crosses one half, not at the first
    // pixel.
    const observer = new IntersectionObserver(([entry]) => setIsInSight(entry?.isIntersecting === true), { threshold: 0.5 })
    observer.observe(place.current)
    return () => observer.disconnect()
  }, [place])

  return (
    <Button
      variant="ghost"
      size="sm"
      className="gap-4 self-center lg:hidden"
      aria-label={`${t('chess.moves')}, ${t('chess.chat')}`}
      onClick={() => place.current?.scrollIntoView({ behavior: 'smooth', block: 'center' })}
      data-testid="button-chess-below"
    >
      {newestMove && <bdi className="font-mono">{newestMove}</bdi>}
      <span className="relative">
        <MessageCircle aria-hidden />
        <CountBadge count={messageCount - seenCount} className="absolute -end-3 -top-2" />
      </span>
      <ChevronDown aria-hidden />
    </Button>
  )
}
