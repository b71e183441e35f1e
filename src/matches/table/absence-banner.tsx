import { Bot, PlugZap, X } from 'lucide-react'
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { useNow } from '@/core/helpers/use-now'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { type AbsenceNotice, absenceTexts } from '@/matches/room/absence'

interface AbsenceProps {
  notice: AbsenceNotice
  /** After the match the countdown stands still. */
  isPlaying: boolean
  /** Other words, for spectators. */
  textsOf?: typeof absenceTexts
}

function useAbsenceTexts({ notice, isPlaying, textsOf = absenceTexts }: AbsenceProps) {
  const { localized } = useI18n()
  return textsOf(notice, useNow(isPlaying, notice.startedAtMs), localized)
}

/** Seconds by which the server may play early or late. */
const LEEWAY = 2

/**
 * Some servers don't tell that a player is back. Then the notice goes when that player moves earlier than the server would,
 * or when the server doesn't take over in time.
 */
function useReturn({ mode, username, seconds, startedAtMs }: AbsenceNotice, mover: string | undefined, onReturn: () => void) {
  const lastMover = useRef(mover)
  const lastMoveAt = useRef(-Infinity)
  const onMove = useEffectEvent((moved: string | undefined) => {
    if (moved === undefined || moved !== username) return
    const passed = Date.now() - lastMoveAt.current
    lastMoveAt.current = Date.now()
    if (mode === 'grace' || passed < (seconds - LEEWAY) * 1000) onReturn()
  })
  useEffect(() => {
    if (lastMover.current !== mover) onMove(lastMover.current)
    lastMover.current = mover
  }, [mover])

  const onGraceOver = useEffectEvent(onReturn)
  useEffect(() => {
    if (mode !== 'grace') return
    const timer = setTimeout(() => onGraceOver(), startedAtMs + (seconds + LEEWAY) * 1000 - Date.now())
    return () => clearTimeout(timer)
  }, [mode, seconds, startedAtMs])
}

interface AbsenceBannerProps extends AbsenceProps {
  /** The name of the player to move. */
  mover: string | undefined
  onDismiss: () => void
}

/**
 * Tells that somebody dropped out and what follows. It lies over the match's title, between the ways out, so that the table
 * doesn't move: below it a phone or a low window shows the time of the own turn.
 */
export function AbsenceBanner({ mover, onDismiss, ...props }: AbsenceBannerProps) {
  const { localized } = useI18n()
  useReturn(props.notice, mover, onDismiss)
  const { title, badge, text, short } = useAbsenceTexts(props)
  const isAutoplay = props.notice.mode === 'autoplay'
  const Icon = isAutoplay ? Bot : PlugZap
  return (
    <div className="pointer-events-none absolute inset-y-0 start-10 end-23 z-25 sm:start-27 sm:end-48">
      <section
        aria-label={title}
        className={cn(
          'animate-enter pointer-events-auto mx-auto mt-1 flex max-w-xl items-start gap-2.5 rounded-lg border bg-popover py-0.5 ps-3 pe-1 text-xs text-popover-foreground shadow-lg shadow-black/30',
          isAutoplay ? 'border-info/40' : 'border-warning/40',
        )}
        data-testid="absence-banner"
      >
        <Announcement key={props.notice.startedAtMs} text={text} />
        <Icon className={cn('mt-0.5 size-5 shrink-0 max-sm:hidden', isAutoplay ? 'text-info' : 'text-warning')} aria-hidden />
        <div className="flex min-w-0 flex-1 flex-col">
          <p className="flex items-center gap-2 truncate font-medium sm:text-sm">
            {title}
            <Badge variant={isAutoplay ? 'info' : 'warning'} className="max-sm:hidden sideways:hidden">
              {badge}
            </Badge>
          </p>
          <p className="tabular text-muted-foreground wrap-anywhere max-sm:hidden sideways:hidden">{text}</p>
          <p className="tabular truncate text-muted-foreground sm:hidden sideways:block">{short}</p>
        </div>
        <Button variant="ghost" size="icon-sm" aria-label={localized('Dismiss', 'إغلاق')} onClick={onDismiss}>
          <X />
        </Button>
      </section>
    </div>
  )
}

/** For screen readers, once: the visible text changes every second. */
function Announcement({ text }: { text: string }) {
  const [said] = useState(text)
  return (
    <p role="alert" className="sr-only">
      {said}
    </p>
  )
}

/** The same in one line, below the scores. */
export function AbsenceBadge(props: AbsenceProps) {
  const { short } = useAbsenceTexts(props)
  const isAutoplay = props.notice.mode === 'autoplay'
  return (
    <span className="pointer-events-none absolute inset-x-2 -bottom-4 z-10 flex justify-center">
      <Badge
        variant="outline"
        className={cn('max-w-full bg-popover', isAutoplay ? 'border-info/50 text-info' : 'border-warning/50 text-warning')}
      >
        {isAutoplay ? <Bot aria-hidden /> : <PlugZap aria-hidden />}
        <span className="tabular truncate">{short}</span>
      </Badge>
    </span>
  )
}
