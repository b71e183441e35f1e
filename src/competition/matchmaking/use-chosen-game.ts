import { useState } from 'react'
import { useSearch } from 'wouter'
import type { MatchmakingGame } from '@/competition/matchmaking/matchmaking-records'
import { freeGameKey } from '@/core/notifications/game-start'
import { lastFreeGame } from '@/games/match/last-free-game'

/** The game that is pressed, else the one that a link names, the one played last, or the first. */
export function useChosenGame(games: readonly MatchmakingGame[]) {
  const asked = new URLSearchParams(useSearch()).get('game')
  const [pressed, press] = useState({ asked, id: '' })
  const named = (key: string | null) => games.find(({ name }) => freeGameKey(name) === key)
  const chosen = pressed.asked === asked ? games.find(({ id }) => id === pressed.id) : undefined
  return { game: chosen ?? named(asked) ?? named(lastFreeGame()) ?? games[0], choose: (id: string) => press({ asked, id }) }
}
