import { useEffect, useRef } from 'react'

/** Sounds once, as soon as the match is under way. */
export function useGameStartSound(isUnderWay: boolean, sounds: { gameStart: () => void }): void {
  const hasSounded = useRef(false)
  useEffect(() => {
    if (!isUnderWay || hasSounded.current) return
    hasSounded.current = true
    sounds.gameStart()
  }, [isUnderWay, sounds])
}
