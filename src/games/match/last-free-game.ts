import { useEffect } from 'react'
import { safeStorage } from '@/core/storage/safe-storage'

const KEY = 'jebo_last_free_game'

/** The key of the game that was played last without a stake on this device. */
export const lastFreeGame = () => safeStorage.local.get(KEY)

export function useLastFreeGame(game: string, isPlaying: boolean): void {
  useEffect(() => {
    if (isPlaying) safeStorage.local.set(KEY, game)
  }, [game, isPlaying])
}
