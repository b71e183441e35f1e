import { Gift, HandHeart } from 'lucide-react'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { cn } from '@/kit/cn'
import { ChatButton, FloatingButton } from '@/matches/table/floating-buttons'

/** Over the screen's edge on phones, and over the page's beside the navigation. */
const PLACE = [
  'pointer-events-none fixed inset-x-4 bottom-[calc(env(safe-area-inset-bottom)+5.2rem)] z-40 flex gap-2 *:pointer-events-auto md:sticky lg:hidden rtl:flex-row-reverse',
  // Held sideways, a phone has the board at the start.
  'sideways:justify-end sideways:rtl:flex-row',
  // They would lie over the buttons and the fee of an open bet.
  'group-has-[#support-amount]/watch:hidden',
]

/** The part of the screen over which the buttons lie. */
const EDGE = '-80% 0px -8% 0px'

/** Tells whether something lies under the buttons; answers how to stop. */
export function watchEdge(element: Element, tell: (isUnder: boolean) => void): () => void {
  const observer = new IntersectionObserver((entries) => tell(entries.at(-1)?.isIntersecting === true), { rootMargin: EDGE })
  observer.observe(element)
  return () => {
    observer.disconnect()
    tell(false)
  }
}

interface WatchButtonsProps {
  /** They would lie over the faces that one chooses from. */
  isHidden: boolean
  lineCount: number
  canSupport: boolean
  onGift: () => void
  onSupport: () => void
  onChat: () => void
}

/** On narrow screens, what stands beside the board on wide ones. */
export function WatchButtons({ isHidden, lineCount, canSupport, onGift, onSupport, onChat }: WatchButtonsProps) {
  const { localized } = useI18n()
  const { user } = useAuth()
  const support = localized('Support', 'ادعم')
  return (
    <div className={cn(PLACE, isHidden && 'invisible')}>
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
            onClick={onSupport}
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
