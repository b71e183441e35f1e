import { Gift, HandHeart } from 'lucide-react'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { cn } from '@/kit/cn'
import { ChatButton, FloatingButton } from '@/matches/table/floating-buttons'

// They would lie over the buttons and the fee of an open bet.
const PLACE =
  'fixed bottom-[calc(env(safe-area-inset-bottom)+5.2rem)] z-40 flex gap-2 group-has-[#support-amount]/watch:hidden lg:hidden'

interface WatchButtonsProps {
  lineCount: number
  canSupport: boolean
  onGift: () => void
  onSupport: () => void
  onChat: () => void
}

/** On narrow screens, what stands beside the board on wide ones. */
export function WatchButtons({ lineCount, canSupport, onGift, onSupport, onChat }: WatchButtonsProps) {
  const { localized } = useI18n()
  const { user } = useAuth()
  const support = localized('Support', 'ادعم')
  return (
    <>
      {user && (
        <div className={cn(PLACE, 'left-4')}>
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
        </div>
      )}
      <div className={cn(PLACE, 'right-4')}>
        <ChatButton lineCount={lineCount} onClick={onChat} testId="button-mobile-open-chat" />
      </div>
    </>
  )
}
