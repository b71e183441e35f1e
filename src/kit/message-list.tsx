import { ArrowDown } from 'lucide-react'
import { Fragment, useEffect, useRef, useState, type ComponentProps, type Key, type ReactNode } from 'react'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'

const DRAWN_AT_ONCE = 100
const DRAWS_MORE_WITHIN = 800
const ASKS_WITHIN = 100
const IS_AWAY_FROM = 200

type MessageListProps<Message> = Omit<ComponentProps<'div'>, 'children'> & {
  label: string
  /** The oldest first. */
  messages: readonly Message[]
  keyOf: (message: Message) => Key
  children: (message: Message, index: number) => ReactNode
  /** The text of the divider above a day's first message. */
  dayOf?: (message: Message) => string
  /** Asked for when one has scrolled near the oldest message; they may come in front of `messages`. */
  onOlder?: () => void
  /** Above the oldest message. */
  start?: ReactNode
  /** Beneath the newest one: somebody is typing. */
  end?: ReactNode
  /** Names the button back to the newest message, which shows while one reads further up. */
  downLabel?: string
  /** Whether the reader has written it. Then the list goes to it, and anybody else's leaves the place where one reads. */
  isOwn?: (message: Message) => boolean
}

const dividerStyle = 'my-2 self-center rounded-full bg-muted px-3 py-1 text-xs font-medium text-muted-foreground'

/** Safari doesn't keep what one reads in place when something comes below it. */
const keepsPlace = () => CSS.supports('overflow-anchor', 'auto')

/** A chat's messages: it opens at the newest, stays there while others arrive, and draws older ones on scrolling. */
export function MessageList<Message>(props: MessageListProps<Message>) {
  const { label, messages, keyOf, children, dayOf, onOlder, start, end, downLabel, isOwn, className, ...rest } = props
  const list = useRef<HTMLDivElement>(null)
  const [most, setMost] = useState(DRAWN_AT_ONCE)
  const [isAway, setAway] = useState(false)
  const first = Math.max(messages.length - most, 0)
  const newest = messages.at(-1)
  const newestKey = newest === undefined ? undefined : keyOf(newest)
  const isNewestOwn = newest === undefined ? undefined : isOwn?.(newest)

  const before = useRef<{ count: number; newestKey: typeof newestKey; last?: Element | null }>({ count: 0, newestKey })
  useEffect(() => {
    const grownBy = messages.length - before.current.count
    const hasNewer = newestKey !== before.current.newestKey
    const { last } = before.current
    const area = list.current
    before.current = { count: messages.length, newestKey, last: area?.firstElementChild?.lastElementChild }
    if (!hasNewer || area === null) return
    const isForOthers = isNewestOwn === undefined ? downLabel !== undefined && grownBy > 1 : !isNewestOwn
    if (!isForOthers || -area.scrollTop < IS_AWAY_FROM) area.scrollTo({ top: 0 })
    else if (!keepsPlace() && last?.isConnected && area.firstElementChild) {
      area.scrollTop -= area.firstElementChild.getBoundingClientRect().bottom - last.getBoundingClientRect().bottom
    }
  }, [messages.length, newestKey, isNewestOwn, downLabel])

  function follow({ scrollTop, scrollHeight, clientHeight }: HTMLElement) {
    // In a reversed column the newest message is at 0 and older ones lie above it.
    const fromEnd = -scrollTop
    const fromStart = scrollHeight - clientHeight - fromEnd
    setAway(fromEnd >= IS_AWAY_FROM)
    if (first > 0 && fromStart < DRAWS_MORE_WITHIN) setMost(most + DRAWN_AT_ONCE)
    else if (first === 0 && fromStart < ASKS_WITHIN) {
      // Nobody scrolls again for what comes in front: it is drawn as it comes.
      setMost(messages.length + DRAWN_AT_ONCE)
      onOlder?.()
    } else if (fromEnd < 1) setMost(DRAWN_AT_ONCE)
  }

  return (
    <div className={cn('relative flex min-h-0 flex-1 flex-col', className)}>
      <div
        ref={list}
        role="log"
        aria-label={label}
        tabIndex={0}
        onScroll={(event) => follow(event.currentTarget)}
        className="flex min-h-0 flex-1 flex-col-reverse overflow-y-auto overscroll-contain p-3 focus-visible:-outline-offset-2"
        {...rest}
      >
        <div className="mb-auto flex flex-col gap-2">
          {first === 0 && start}
          {messages.slice(first).map((message, index) => {
            const previous = messages[first + index - 1]
            const day = dayOf?.(message)
            const isNewDay = day !== undefined && (previous === undefined || dayOf?.(previous) !== day)
            return (
              <Fragment key={keyOf(message)}>
                {isNewDay && <div className={dividerStyle}>{day}</div>}
                {children(message, first + index)}
              </Fragment>
            )
          })}
          {end}
        </div>
      </div>
      {downLabel !== undefined && isAway && (
        <Button
          variant="outline"
          size="icon"
          aria-label={downLabel}
          onClick={() => list.current?.scrollTo({ top: 0, behavior: 'smooth' })}
          className="absolute end-3 bottom-3 rounded-full bg-popover shadow-lg hover:bg-popover active:bg-popover shadow-black/25"
        >
          <ArrowDown />
        </Button>
      )}
    </div>
  )
}
