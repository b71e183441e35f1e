import { TurnClock } from '@/kit/turn-clock'

export const LAST_SECONDS = 10

export function TurnCountdown({ seconds, isMyTurn }: { seconds: number; isMyTurn: boolean }) {
  const state = seconds <= LAST_SECONDS ? 'last' : isMyTurn ? 'running' : 'waiting'
  return (
    <TurnClock state={state} className="justify-self-end [grid-area:time]">
      {seconds}s
    </TurnClock>
  )
}
