import { Gift, HandHeart, MessageCircle } from 'lucide-react'
import type { ReactNode } from 'react'
import { useAuth } from '@/core/session/auth-provider'
import { useI18n } from '@/core/translation/i18n-provider'
import { CountBadge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'

const PLACE = 'fixed bottom-[calc(env(safe-area-inset-bottom)+5.2rem)] z-40 flex gap-2 lg:hidden'

interface FloatingButtonsProps {
  lineCount: number
  canSupport: boolean
  onGift: () => void
  onSupport: () => void
  onChat: () => void
}

/** What stands beside the board on wide screens, within a thumb's reach on narrow ones. */
export function FloatingButtons({ lineCount, canSupport, onGift, onSupport, onChat }: FloatingButtonsProps) {
  const { localized } = useI18n()
  const { user } = useAuth()
  const support = localized('Support', 'ادعم')
  return (
    <>
      {user && (
        <div className={cn(PLACE, 'left-4')}>
          <RoundButton title={localized('Send Gift', 'إرسال هدية')} name={localized('Gift', 'هدية')} onClick={onGift} testId="fab-gift">
            <Gift aria-hidden />
          </RoundButton>
          <RoundButton title={support} name={support} disabled={!canSupport} onClick={onSupport} testId="button-mobile-jump-support">
            <HandHeart aria-hidden />
          </RoundButton>
        </div>
      )}
      <div className={cn(PLACE, 'right-4')}>
        <RoundButton
          title={localized('Live Chat', 'الدردشة المباشرة')}
          name={localized('Chat', 'الدردشة')}
          isQuiet={lineCount === 0}
          onClick={onChat}
          testId="button-mobile-open-chat"
        >
          <MessageCircle aria-hidden />
          <CountBadge count={lineCount} className="absolute -end-1 -top-1" />
        </RoundButton>
      </div>
    </>
  )
}

interface RoundButtonProps {
  title: string
  name: string
  disabled?: boolean
  /** It may lie over a clock: what has nothing to tell lets it through. */
  isQuiet?: boolean
  onClick: () => void
  testId: string
  children: ReactNode
}

function RoundButton({ title, name, isQuiet = false, testId, children, ...props }: RoundButtonProps) {
  return (
    <Button size="icon" title={title} className={cn('size-12 rounded-full shadow-lg shadow-black/30', isQuiet && 'opacity-50')} data-testid={testId} {...props}>
      <span className="sr-only">{name}</span>
      {children}
    </Button>
  )
}
