import { CircleAlert, X } from 'lucide-react'
import { isValidElement, useEffect, useRef, useSyncExternalStore, type ComponentProps, type ReactNode, type RefObject } from 'react'
import { createPortal } from 'react-dom'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { useKitWords } from '@/kit/kit-words'
import { useLastPress } from '@/kit/second-press'
import { Sentence } from '@/kit/sentence'
import { dismissToast, onToastsChange, shownToasts, type ShownToast } from '@/kit/toast-manager'
import { useSwipeAway } from '@/kit/use-swipe-away'

function onFullscreenChange(listener: () => void) {
  document.addEventListener('fullscreenchange', listener)
  return () => document.removeEventListener('fullscreenchange', listener)
}

function onVisibilityChange(listener: () => void) {
  document.addEventListener('visibilitychange', listener)
  return () => document.removeEventListener('visibilitychange', listener)
}

const visiblePart = () => document.fullscreenElement ?? document.body

/**
 * For a toast that goes by itself, longer than it can be seen: a press at its button that comes a little late isn't meant for
 * what lies below. After a press the others close up at once, or the next press would miss them.
 */
const LINGERS_FOR = 500

/** In fullscreen nothing shows but what lies inside of that element. */
export const useVisiblePart = () => useSyncExternalStore(onFullscreenChange, visiblePart)

/** At a table: over the title of the match, which stands below the header or has the screen to itself. */
export const titleLineStyle = [
  'at-table:inset-x-2 at-table:mx-auto at-table:w-auto at-table:max-w-md at-table:top-[calc(env(safe-area-inset-top)+3.75rem)]',
  'folded:top-[calc(env(safe-area-inset-top)+0.25rem)]! [:fullscreen>&]:top-1!',
]

export function ToastViewport() {
  const toasts = useSyncExternalStore(onToastsChange, shownToasts)
  const place = useVisiblePart()
  const pointer = useRef({ x: 0, y: 0, movedAt: -Infinity })
  const region = useRef<HTMLDivElement>(null)
  useEffect(() => tellHeight(region.current), [place])
  return createPortal(
    // Open dialogs hide everything from screen readers but live regions, and leave presses in here alone.
    <div
      ref={region}
      role="region"
      aria-label="Messages"
      aria-live="polite"
      aria-relevant="additions text"
      data-toasts=""
      onPointerMove={({ clientX: x, clientY: y }) => {
        // Browsers also tell of a resting pointer when something appears under it.
        if (x !== pointer.current.x || y !== pointer.current.y) pointer.current = { x, y, movedAt: performance.now() }
      }}
      className={cn(
        'opens pointer-events-none fixed inset-x-2 [direction:var(--toasts-direction,inherit)] top-[calc(env(safe-area-inset-top)+var(--toasts-top,4rem))] z-100 mx-auto flex max-w-sm flex-col-reverse gap-2',
        'sm:start-auto sm:end-[calc(var(--toasts-beside,0rem)+1rem)] max-md:*:not-nth-last-[-n+2]:not-[[role=alert]]:hidden sm:w-96',
        titleLineStyle,
        'at-table:*:not-last:hidden',
      )}
    >
      {toasts.map((entry) => (
        <ToastCard key={entry.id} entry={entry} pointer={pointer} />
      ))}
    </div>,
    place,
  )
}

/** Notification cards come from the top too, and begin below the toasts. */
function tellHeight(region: HTMLElement | null) {
  if (region === null) return undefined
  const { style } = document.documentElement
  const observer = new ResizeObserver(() => style.setProperty('--toasts-height', `${region.offsetHeight && region.offsetHeight + 8}px`))
  observer.observe(region)
  return () => observer.disconnect()
}

function ToastCard({ entry, pointer }: { entry: ShownToast; pointer: RefObject<{ movedAt: number }> }) {
  const { close } = useKitWords()
  const { id, variant, action, leaving, isNews = false } = entry
  const destructive = variant === 'destructive'
  const title = shownContent(entry.title)
  const description = shownContent(entry.description)
  const duration = destructive || action ? 8000 : 5000
  const swipe = useSwipeAway(() => dismissToast(id))
  const rememberPress = useLastPress(!leaving)
  const isPageShown = useSyncExternalStore(onVisibilityChange, () => !document.hidden)
  // An answer waits for whoever looks elsewhere; news stands in a list as well.
  const isPassing = isPageShown || isNews

  useEffect(() => {
    if (!isPassing) return undefined
    const appearedAt = performance.now()
    const timer = setInterval(() => {
      if (!isInUse(pointer.current.movedAt > appearedAt)) dismissToast(id, LINGERS_FOR)
    }, duration)
    return () => clearInterval(timer)
  }, [id, duration, pointer, isPassing])

  return (
    <div
      role={destructive ? 'alert' : undefined}
      className={cn(
        'pointer-events-auto flex touch-none items-start gap-3 rounded-lg border bg-popover p-1 ps-4 text-popover-foreground shadow-lg shadow-black/25 select-none',
        'at-table:items-center at-table:gap-2 at-table:py-0 at-table:ps-3',
        'transition-[opacity,translate] duration-200 starting:-translate-y-4 starting:opacity-0',
        leaving && '*:pointer-events-none opacity-0',
      )}
      onClickCapture={rememberPress}
      {...swipe}
    >
      {destructive && <CircleAlert className="mt-3 size-5 shrink-0 text-destructive-text at-table:mt-0" />}
      <div className="flex min-w-0 flex-1 flex-col gap-1 py-3 text-sm wrap-anywhere at-table:flex-row at-table:items-center at-table:gap-2 at-table:py-1 at-table:text-xs">
        <div className="contents at-table:line-clamp-2 at-table:min-w-0 at-table:flex-1 at-table:*:inline">
          {title && (
            <p className="font-medium">
              <Sentence>{title}</Sentence>{' '}
            </p>
          )}
          {description && (
            <div className="text-muted-foreground">
              {typeof description === 'string' ? <Sentence>{description}</Sentence> : description}
            </div>
          )}
        </div>
        {action && (
          <div className="mt-2 self-start at-table:mt-0 at-table:self-center" onClick={() => dismissToast(id)}>
            {action}
          </div>
        )}
      </div>
      <Button variant="ghost" size="icon" aria-label={close} onClick={() => dismissToast(id)}>
        <X />
      </Button>
    </div>
  )
}

/** A toast that is being read or reached for stays for another while. Touch screens leave a false hover behind. */
function isInUse(hasPointerMoved: boolean): boolean {
  const inUse = hasPointerMoved && matchMedia('(hover: hover)').matches ? ':is(:hover, :focus-visible)' : ':focus-visible'
  return document.querySelector(`[data-toasts] ${inUse}`) !== null
}

/** Texts of toasts often come from outside, and React stops at a plain object. */
function shownContent(content: unknown): ReactNode {
  if (typeof content === 'string' || typeof content === 'number') return content
  return isValidElement(content) ? content : null
}

type ToastActionProps = ComponentProps<typeof Button> & { altText: string }

export function ToastAction({ altText, ...props }: ToastActionProps) {
  return <Button variant="secondary" size="sm" aria-label={altText} {...props} />
}
