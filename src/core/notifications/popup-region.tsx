/*
 * Draws the open popups in a portal, inside the element that `useVisiblePart` gives. A press, a
 * swipe, the action button and the cross all end in `onDismiss`, which the region binds to the
 * card's id. No timer here takes a card away: the shrinking bar only depicts `duration`.
 */
import { X } from 'lucide-react'
import { createPortal } from 'react-dom'
import { openInternalLink } from '@/core/links/internal-links'
import { popupLook } from '@/core/notifications/notification-looks'
import { popupAge } from '@/core/notifications/popup-age'
import type { PopupCard } from '@/core/notifications/popup-stack'
import { titleLineStyle, useVisiblePart } from '@/kit/toast'
import { useSwipeAway } from '@/kit/use-swipe-away'
import { useNow } from '@/core/helpers/use-now'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { IconSlot } from '@/kit/icon-slot'
import { Sentence } from '@/kit/sentence'

/**
 * Limits what is rendered; CSS then hides more on small screens. Of eight cards six are rendered,
 * of which a narrow screen shows two and the `at-table` layout one.
 */
const MOST_DRAWN = 6

const rings = { low: '', normal: '', high: 'ring-1 ring-orange-500/70', urgent: 'ring-2 ring-destructive' }

function CardIcon({ card: { icon, type, priority } }: { card: PopupCard }) {
  // The tint follows the type even when the card brings an icon of its own.
  const look = popupLook(type)
  return (
    <span
      className={cn(
        'flex size-10 shrink-0 items-center justify-center rounded-md at-table:size-8 [&_svg]:size-5',
        look.tint,
        priority === 'urgent' && 'animate-pulse',
      )}
      aria-hidden
    >
      <IconSlot icon={icon ?? look.icon} />
    </span>
  )
}

/**
 * The inner button has no click handler: its click climbs to the outer element, which calls
 * `open`. It is there for the keyboard, and its `after` layer stretches over the whole card. The
 * action and the cross lie above that layer through `z-10` and stop their clicks, so they dismiss
 * the card without opening it.
 */
function Card({ card, onDismiss }: { card: PopupCard; onDismiss: () => void }) {
  const { language, localized } = useI18n()
  // A card that stays until it is pressed counts its age on.
  const now = useNow(card.duration === Infinity, card.createdAt)
  // `style` is kept apart from the other swipe props because a card on its way out takes only
  // `translate` from it. A swiped card thus stays where it was moved, while one without that value
  // follows the `-translate-y-4` class.
  const { style, ...swipe } = useSwipeAway(onDismiss)
  // Shared by the stripe and the progress bar. The bar runs on CSS alone: it starts at full width
  // and shrinks to nothing over `duration`, so 5000 takes five seconds. A card with `Infinity` has
  // no bar.
  const accent = cn('absolute inset-x-0 bg-linear-to-r', popupLook(card.type).accent)

  // Dismissing comes first, so an error in `onOpen` can't leave the card standing. A card may have
  // both `onOpen` and a link; both are then followed, in this order.
  const open = () => {
    onDismiss()
    card.onOpen?.()
    openInternalLink(card.link)
  }
  return (
    <div
      role="alert"
      aria-live={card.priority === 'urgent' ? 'assertive' : 'polite'}
      onClick={open}
      className={cn(
        'pointer-events-auto relative w-full max-w-[420px] touch-pan-y overflow-hidden rounded-lg border bg-popover text-popover-foreground shadow-lg shadow-black/25 select-none',
        'transition-[opacity,translate] duration-200 starting:-translate-y-4 starting:opacity-0',
        rings[card.priority],
        // A press in the first moments was meant for what lies below, and reaches it.
        'opens rests',
        card.dismissing && 'pointer-events-none -translate-y-4 opacity-0',
      )}
      style={card.dismissing ? { translate: style?.translate } : style}
      {...swipe}
    >
      <span className={cn(accent, 'top-0 h-1')} aria-hidden />
      <div className="flex flex-wrap items-start gap-3 p-3 pt-4 at-table:flex-nowrap at-table:items-center at-table:gap-2 at-table:p-1 at-table:ps-2">
        <CardIcon card={card} />
        <button
          type="button"
          className="min-w-0 flex-1 text-start after:absolute after:inset-0 after:rounded-lg focus-visible:outline-none focus-visible:after:outline-2 focus-visible:after:-outline-offset-2 focus-visible:after:outline-ring"
        >
          <span className="flex items-baseline gap-2">
            <span className="truncate text-sm font-semibold">
              <Sentence>{localized(card.title, card.titleAr)}</Sentence>
            </span>
            <span className="shrink-0 text-xs text-muted-foreground">{popupAge(now - card.createdAt, language)}</span>
          </span>
          <span className="line-clamp-2 text-sm wrap-anywhere text-muted-foreground at-table:line-clamp-1 at-table:text-xs">
            <Sentence>{localized(card.message, card.messageAr)}</Sentence>
          </span>
        </button>
        {card.action && (
          <span
            // Beside the words it would cut off who asks, and for what.
            className="pointer-events-none z-10 order-last shrink-0 basis-full ps-13 *:pointer-events-auto at-table:order-none at-table:basis-auto at-table:ps-0"
            onClick={(event) => {
              // Further up, the click would reach `open` and follow the card's link as well. The
              // action's own handler has already run by now, because the event climbs from the
              // inside out.
              event.stopPropagation()
              onDismiss()
            }}
          >
            {card.action}
          </span>
        )}
        <Button
          variant="ghost"
          size="icon"
          aria-label="Dismiss"
          className="z-10 -my-1 -me-1"
          onClick={(event) => {
            // Otherwise the click would also open what the player only wanted to put away.
            event.stopPropagation()
            onDismiss()
          }}
        >
          <X />
        </Button>
      </div>
      {card.duration !== Infinity && (
        <span
          className={cn(
            accent,
            'bottom-0 h-0.5 origin-left scale-x-0 transition-[scale] ease-linear starting:scale-x-100 rtl:origin-right',
          )}
          style={{ transitionDuration: `${card.duration}ms` }}
          aria-hidden
        />
      )}
    </div>
  )
}

interface PopupRegionProps {
  /**
   * The order matters: the first cards are the ones that stay visible when space is short.
   */
  cards: readonly PopupCard[]
  onDismiss: (id: string) => void
}

/**
 * The region lets presses through and the cards take them back, so the gaps between cards don't
 * block the page. Keying by id keeps a card's element when one before it goes, and with it the
 * swipe state and the running bar.
 */
export default function PopupRegion({ cards, onDismiss }: PopupRegionProps) {
  const place = useVisiblePart()
  return createPortal(
    <div
      role="region"
      aria-label="Notifications"
      data-toasts=""
      className={cn(
        // Where the screen has no room for both side by side, the answer to a press stands first.
        'top-[calc(env(safe-area-inset-top)+4rem+var(--toasts-height,0px))] xl:[--toasts-height:0px]',
        'pointer-events-none fixed inset-x-0 z-110 flex flex-col items-center gap-2 px-2 max-md:*:nth-[n+3]:hidden sideways:*:nth-[n+3]:hidden',
        titleLineStyle,
        // One at a time, and the answer to a press first.
        'at-table:px-0 at-table:*:nth-[n+2]:hidden at-table:[:has(>[aria-live=polite][data-toasts]>*)>&]:hidden',
      )}
    >
      {cards.slice(0, MOST_DRAWN).map((card) => (
        <Card key={card.id} card={card} onDismiss={() => onDismiss(card.id)} />
      ))}
    </div>,
    place,
  )
}
