import { Gift, HandHeart } from 'lucide-react'
import { type RefObject, useEffect, useState } from 'react'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { cn } from '@/kit/cn'
import { ChatButton, FloatingButton } from '@/matches/table/floating-buttons'

/** At the screen's lower edge on phones; on wider screens at the page's, beside the navigation. */
const PLACE = [
  'pointer-events-none fixed inset-x-4 bottom-[calc(env(safe-area-inset-bottom)+5.2rem)] z-40 flex gap-2 *:pointer-events-auto md:sticky lg:hidden rtl:flex-row-reverse',
  // On phones a background hides what lies below the buttons, and takes the presses that would reach it.
  'before:pointer-events-auto before:fixed before:inset-x-0 before:bottom-(--tab-bar) before:-z-10 before:h-22 before:bg-linear-to-t before:from-background before:from-80% before:to-transparent md:before:hidden sideways:before:hidden',
  // Held sideways, a phone has the board at the start.
  'sideways:justify-end sideways:rtl:flex-row',
  // Hidden while the form of a bet is open: they would cover its buttons and its fee.
  'group-has-[#support-amount]/watch:hidden',
]

/** The strip of the screen that the buttons cover, as the margin of an observer. */
const EDGE = '-80% 0px -8% 0px'

interface WatchButtonsProps {
  lineCount: number
  canSupport: boolean
  /** Where bets are placed, for whoever is signed in and can. */
  betPanel: RefObject<HTMLElement | null>
  onGift: () => void
  onChat: () => void
}

/** Gift, support and chat on narrow screens; on wide ones they stand beside the board. */
export function WatchButtons({ lineCount, canSupport, betPanel, onGift, onChat }: WatchButtonsProps) {
  const { localized } = useI18n()
  const { user } = useAuth()
  const support = localized('Support', 'ادعم')
  const hasPanel = user !== null && canSupport
  // Hidden above the bet panel: they would cover the players to choose from.
  const [isOverPanel, setOverPanel] = useState(false)
  useEffect(() => {
    const panel = betPanel.current
    if (!hasPanel || panel === null) return undefined
    const observer = new IntersectionObserver((entries) => setOverPanel(entries.at(-1)?.isIntersecting === true), {
      rootMargin: EDGE,
    })
    observer.observe(panel)
    return () => {
      observer.disconnect()
      setOverPanel(false)
    }
  }, [betPanel, hasPanel])
  return (
    <div className={cn(PLACE, isOverPanel && 'invisible')}>
      {user && (
        <>
          <FloatingButton
            title={localized('Send Gift', 'إرسال هدية')}
            name={localized('Gift', 'هدية')}
            onClick={onGift}
            testId="fab-gift"
          >
            <Gift aria-hidden />
          </FloatingButton>
          <FloatingButton
            title={support}
            name={support}
            disabled={!canSupport}
            onClick={() => betPanel.current?.scrollIntoView({ behavior: 'smooth', block: 'center' })}
            testId="button-mobile-jump-support"
          >
            <HandHeart aria-hidden />
          </FloatingButton>
        </>
      )}
      <ChatButton lineCount={lineCount} onClick={onChat} className="ml-auto sideways:ml-0" testId="button-mobile-open-chat" />
    </div>
  )
}
