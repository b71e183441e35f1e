import { useNow } from '@/core/helpers/use-now'
import { formatClockShort } from '@/games/match/clock-text'
import { cn } from '@/kit/cn'
import { TurnClock } from '@/kit/turn-clock'
import { type ClockSeat, hasClocks, runningSeat, seatClock } from '@/matches/room/match-clocks'
import type { PlayScene } from '@/matches/table/play-scene'

const LAST_SECONDS = 30

interface SeatTimeProps {
  scene: PlayScene
  seat: ClockSeat
}

function useSeatTime({ scene: { session, challenge, room }, seat }: SeatTimeProps) {
  const isRunning = runningSeat(session, challenge) === seat
  const now = useNow(isRunning, room.clockedAt)
  return { isRunning, seconds: seatClock(session, challenge, seat, now - room.clockedAt) }
}

/** Whole seconds left to whoever is on the move; undefined while nobody's time runs. */
export function useMoverSeconds(scene: PlayScene): number | undefined {
  const seat = runningSeat(scene.session, scene.challenge)
  const { seconds } = useSeatTime({ scene, seat: seat ?? 1 })
  return seat === null || !hasClocks(scene.session, scene.challenge) ? undefined : Math.floor(seconds)
}

/** A player's clock; it goes on between the server's updates. */
export function SeatClock(props: SeatTimeProps) {
  const { seconds, isRunning } = useSeatTime(props)
  const state = seconds < LAST_SECONDS ? 'last' : isRunning ? 'running' : 'waiting'
  return (
    <TurnClock
      state={state}
      // In large letters it grows less than they do, so that a phone has room for the name beside it.
      className="h-[min(2.25rem,12vw)] min-w-[min(5rem,25vw)] px-2 text-[min(0.875rem,4.5vw)] sm:px-3 sm:text-base [&_svg]:size-[min(1rem,5vw)]"
      data-testid={`clock-seat-${props.seat}`}
    >
      {formatClockShort(seconds)}
    </TurnClock>
  )
}

/** The same time as plain digits. */
export function SeatSeconds(props: SeatTimeProps) {
  const { seconds } = useSeatTime(props)
  return (
    <span dir="ltr" className={cn('tabular', seconds < LAST_SECONDS && 'text-destructive-text')}>
      {formatClockShort(seconds)}
    </span>
  )
}
