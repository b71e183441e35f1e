import { useEffect, useEffectEvent, useState } from 'react'
import { startSounds } from '@/games/match/start-sounds'

export type StartPhase = 'enter' | 'vs' | 'countdown' | 'go' | 'done'

interface StartStep {
  phase: StartPhase
  count: number
}

interface TimedStep extends StartStep {
  /** Milliseconds after the overlay opened. */
  at: number
  sound?: keyof typeof startSounds
}

const OPENING: StartStep = { phase: 'enter', count: 3 }
const END: StartStep = { phase: 'done', count: 0 }
const FADE = 300

const timeline: readonly TimedStep[] = [
  { at: 0, ...OPENING, sound: 'whoosh' },
  { at: 800, phase: 'vs', count: 3, sound: 'vsImpact' },
  { at: 2000, phase: 'countdown', count: 3, sound: 'countdownTick' },
  { at: 2800, phase: 'countdown', count: 2, sound: 'countdownTick' },
  { at: 3600, phase: 'countdown', count: 1, sound: 'countdownTick' },
  { at: 4400, phase: 'go', count: 0, sound: 'gameStartFanfare' },
  { at: 5200, ...END },
]

export function useStartTimeline(onComplete: () => void): StartStep & { skip: () => void } {
  const [step, setStep] = useState(OPENING)
  const isOver = step.phase === 'done'
  const complete = useEffectEvent(onComplete)

  useEffect(() => {
    if (isOver) {
      const fading = setTimeout(() => complete(), FADE)
      return () => clearTimeout(fading)
    }
    const timers = timeline.map(({ at, sound, ...next }) =>
      setTimeout(() => {
        setStep(next)
        if (sound) startSounds[sound]()
      }, at),
    )
    return () => timers.forEach(clearTimeout)
  }, [isOver])

  return { ...step, skip: () => setStep(END) }
}
