/*
 * Draws the phone's tab bar, with a link for each tab item and a button for the chat, and moves
 * between tabs by swipes on the bar and by the arrow keys. Both gestures end in the same step,
 * which asks for the neighbour of the current path and navigates there. The bar hides while the
 * on-screen keyboard is open and tells the rest of the page so by an attribute on the root
 * element. Whether the chat is open is the parent's to know.
 */
import { type LucideIcon, MessageCircle } from 'lucide-react'
import { type ReactNode, type TouchEvent, useEffect, useEffectEvent, useRef } from 'react'
import { Link, useLocation } from 'wouter'
import { useNotificationCenter } from '@/core/notifications/notification-center-context'
import { ignoresShortcut } from '@/core/helpers/keyboard'
import { neighbourTab, swipeDirection, tabItems } from '@/core/navigation/navigation'
import { useKeyboardOpen } from '@/core/shell/use-keyboard-open'
import { useI18n } from '@/core/translation/i18n-provider'
import { CountBadge } from '@/kit/badge'
import { cn } from '@/kit/cn'

/**
 * Where the finger came down and where it was last seen. Without a move, last stays unset, and the
 * touch counts as a tap.
 */
interface Touches {
  start?: { x: number; y: number }
  last?: { x: number; y: number }
}

/**
 * Returns the touch handlers for the bar; the arrow keys are heard on the whole window as long as
 * the component is mounted.
 */
function useTabSwitching() {
  const { language } = useI18n()
  const [path, navigate] = useLocation()
  // A ref and not state, so that a moving finger causes no renders.
  const touches = useRef<Touches>({})

  const switchTab = (direction: 'left' | 'right') => {
    // Null means there is no tab to go to on that side, and the path stays.
    const next = neighbourTab(path, direction, language)
    if (next !== null) navigate(next)
  }
  // An effect event sees the path and language of the latest render, so the listener below can be
  // added once and still start from the current tab.
  const followKey = useEffectEvent((event: KeyboardEvent) => {
    if (event.key !== 'ArrowLeft' && event.key !== 'ArrowRight') return
    if (!ignoresShortcut(event)) switchTab(event.key === 'ArrowRight' ? 'right' : 'left')
  })
  useEffect(() => {
    const listener = (event: KeyboardEvent) => followKey(event)
    window.addEventListener('keydown', listener)
    return () => window.removeEventListener('keydown', listener)
  }, [])

  // Follows the first finger only; the result is undefined if the list of touches is empty.
  const position = ({ touches }: TouchEvent) => {
    const finger = touches[0]
    return finger && { x: finger.clientX, y: finger.clientY }
  }
  return {
    onTouchStart: (event: TouchEvent) => {
      // A new object drops the last position of an earlier touch, which would otherwise turn a
      // plain tap into a swipe.
      touches.current = { start: position(event) }
    },
    onTouchMove: (event: TouchEvent) => {
      touches.current.last = position(event)
    },
    onTouchEnd: () => {
      // A touch end carries no position for the lifted finger, which is why the last move was
      // noted.
      const { start, last } = touches.current
      const direction = start && last ? swipeDirection(start, last) : null
      // With start gone, further moves of a second finger can't switch again.
      touches.current = {}
      if (direction !== null) switchTab(direction)
    },
  }
}

function TabContent({
  icon: Icon,
  label,
  active,
  badge,
}: {
  icon: LucideIcon
  label: string
  active: boolean
  badge?: ReactNode
}) {
  return (
    <>
      <span className="relative">
        <Icon className="size-6" aria-hidden />
        {badge && <span className="absolute -end-3 -top-1.5">{badge}</span>}
      </span>
      {/* Many languages need two lines, and Armenian has the longest words. */}
      <span className="flex h-7 max-w-full items-center">
        <span className="text-center text-[min(0.75rem,14px)]/3.5 tracking-tight in-[:lang(hy)]:text-[min(0.6875rem,13px)]">{label}</span>
      </span>
      <span className={cn('h-0.5 w-6 rounded-full', active && 'bg-primary')} aria-hidden />
    </>
  )
}

/**
 * Shared by the links and the chat button, so that both look alike.
 */
const tabLook = (active: boolean) =>
  cn('flex min-w-min flex-auto flex-col items-center px-0.75 pt-1 pb-0.5 text-muted-foreground', active && 'text-primary-text')

interface MobileBottomNavProps {
  onToggleChat: () => void
  isChatOpen: boolean
  className?: string
}

export function MobileBottomNav({ onToggleChat, isChatOpen, className }: MobileBottomNavProps) {
  const { t, textOr } = useI18n()
  const [path] = useLocation()
  const { sectionCounts } = useNotificationCenter()
  const swipe = useTabSwitching()
  const isTyping = useKeyboardOpen()
  // What ends at the bar takes its room then.
  useEffect(() => {
    // The cleanup matters on unmount too: the attribute sits outside React's tree and would stay
    // behind.
    document.documentElement.toggleAttribute('data-keyboard', isTyping)
    return () => document.documentElement.removeAttribute('data-keyboard')
  }, [isTyping])

  return (
    <nav
      aria-label="Main navigation"
      className={cn('pb-safe fixed inset-x-0 bottom-0 z-50 flex touch-none border-t bg-card [--spacing:4px]', className, isTyping && 'hidden')}
      {...swipe}
    >
      {tabItems.map(({ key, url, title, label, icon }) => {
        // Only the exact address counts, so a page below a tab's address leaves the tab unmarked.
        // The active tab replaces its history entry instead of adding one, and has no count.
        const active = path === url
        return (
          <Link
            key={key}
            href={url}
            replace={active}
            aria-current={active ? 'page' : undefined}
            className={tabLook(active)}
            data-testid={`nav-${key}`}
          >
            <TabContent
              icon={icon}
              label={textOr(title, label)}
              active={active}
              badge={active ? undefined : <CountBadge count={sectionCounts[key] ?? 0} />}
            />
          </Link>
        )
      })}
      <button
        type="button"
        onClick={onToggleChat}
        aria-expanded={isChatOpen}
        className={tabLook(isChatOpen)}
        data-testid="nav-chat"
      >
        <TabContent
          icon={MessageCircle}
          label={t('nav.chat')}
          active={isChatOpen}
          badge={isChatOpen ? undefined : <CountBadge count={sectionCounts.chat ?? 0} />}
        />
      </button>
    </nav>
  )
}
