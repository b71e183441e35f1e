import type { Challenge } from '@/challenges/challenge-records'
import type { ChallengeGameSession } from '@/matches/room/room-records'

const CLOCK_SEATS = [1, 2, 3, 4] as const
export type ClockSeat = (typeof CLOCK_SEATS)[number]

type Seats = Pick<Challenge, `player${ClockSeat}Id` | 'timeLimit'>

/** The seat whose time runs. */
export function runningSeat(session: ChallengeGameSession | null, challenge: Seats | null): ClockSeat | null {
  if (session?.status !== 'playing' || session.clocksStand || challenge === null || session.currentTurn === '') return null
  return CLOCK_SEATS.find((seat) => challenge[`player${seat}Id`] === session.currentTurn) ?? null
}

/** A seat's seconds at the last update, else the whole limit. The server tells none for seats 3 and 4. */
export function reportedClock(session: ChallengeGameSession | null, challenge: Seats | null, seat: ClockSeat): number {
  const reported = seat <= 2 ? session?.[`player${seat as 1 | 2}TimeRemaining`] : undefined
  return reported ?? challenge?.timeLimit ?? 0
}

/** A seat's seconds some time after the last update. */
export function seatClock(
  session: ChallengeGameSession | null,
  challenge: Seats | null,
  seat: ClockSeat,
  millisecondsSince = 0,
): number {
  const passed = runningSeat(session, challenge) === seat ? Math.floor(Math.max(0, millisecondsSince) / 1000) : 0
  return Math.max(0, reportedClock(session, challenge, seat) - passed)
}

/** Without clocks and limit a match shows 0:00, but doesn't end by time. */
export function hasClocks(session: ChallengeGameSession | null, challenge: Seats | null): boolean {
  const known = [challenge?.timeLimit, session?.player1TimeRemaining, session?.player2TimeRemaining]
  return known.some((seconds) => seconds !== undefined && seconds > 0)
}

/** Whole seconds that were left of the running turn at the last update, 0 while none runs; undefined in a match without clocks. */
export function turnSeconds(session: ChallengeGameSession | null, challenge: Seats | null): number | undefined {
  if (!hasClocks(session, challenge)) return undefined
  const seat = runningSeat(session, challenge)
  // Never 0 for a running turn: to the boards, 0 is a turn without a time limit.
  return seat === null ? 0 : Math.max(1, Math.ceil(reportedClock(session, challenge, seat)))
}

/** Takes the passed time off the running clock. */
export function settleClock(session: ChallengeGameSession, challenge: Seats | null, milliseconds: number): ChallengeGameSession {
  const seat = runningSeat(session, challenge)
  if (seat === null || seat > 2 || !hasClocks(session, challenge)) return session
  const left = reportedClock(session, challenge, seat) - Math.max(0, milliseconds) / 1000
  return { ...session, [`player${seat}TimeRemaining`]: Math.max(0, left) }
}
