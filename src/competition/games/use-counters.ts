/*
 * Adds up the live matches and lets the three sums climb on one timer, each figure being derived
 * from the same step while rendering.
 */
import { useEffect, useState } from 'react'
import type { Challenge } from '@/challenges/challenge-records'

interface Counters {
  players: number
  matches: number
  spectators: number
}

const STEPS = 30

export const countersOf = (challenges: readonly Challenge[]): Counters => ({
  players: 2 * challenges.length,
  matches: challenges.length,
  spectators: challenges.reduce((sum, { spectatorCount }) => sum + spectatorCount, 0),
})

export const atStep = (target: number, step: number) => Math.round((target * step) / STEPS)

/** Figures that climb to their targets within a second, anew whenever these change. */
export function useCounters({ players, matches, spectators }: Counters): Counters {
  // As a string, equal figures compare equal, so a new object with the same numbers does not
  // restart the climb.
  const targets = `${players} ${matches} ${spectators}`
  const [climbed, setClimbed] = useState({ targets, step: 0 })
  useEffect(() => {
    // With reduced motion the first tick turns 29 into 30 and the figures jump straight to their
    // targets.
    let step = matchMedia('(prefers-reduced-motion: reduce)').matches ? STEPS - 1 : 0
    const timer = setInterval(() => {
      step += 1
      setClimbed({ targets, step })
      if (step === STEPS) clearInterval(timer)
    }, 1000 / STEPS)
    return () => clearInterval(timer)
  }, [targets])
  // A step counted for earlier targets reads as 0 until the new timer ticks.
  const step = climbed.targets === targets ? climbed.step : 0
  return { players: atStep(players, step), matches: atStep(matches, step), spectators: atStep(spectators, step) }
}
