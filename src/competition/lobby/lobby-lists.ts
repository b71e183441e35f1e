import type { Challenge } from '@/challenges/challenge-records'

/** Both bounds are included. They count in the stake's own currency, dollars or coins. */
const LOBBY_STAKE_PRESETS = {
  all: { min: 0, max: Infinity },
  low: { min: 0, max: 50 },
  medium: { min: 50, max: 200 },
  high: { min: 200, max: Infinity },
}

export type StakePreset = keyof typeof LOBBY_STAKE_PRESETS

export const stakePresets = Object.keys(LOBBY_STAKE_PRESETS) as StakePreset[]

export interface LobbyFilter {
  game: string | null
  /** Null for one that was remembered and exists no longer. */
  preset: StakePreset | null
  /** A part of the creator's name. */
  search: string
}

type Challenges = readonly Challenge[]

const isWaiting = ({ status }: Challenge) => status === 'waiting'
const isLive = ({ status }: Challenge) => status === 'active'
const isOf = (game: string | null) => (challenge: Challenge) => game === null || challenge.gameType === game

export const ownWaiting = (available: Challenges, userId: string | undefined) =>
  available.filter((challenge) => challenge.player1Id === userId && isWaiting(challenge))

export function openToJoin(available: Challenges, userId: string | undefined, { game, preset, search }: LobbyFilter) {
  const { min, max } = LOBBY_STAKE_PRESETS[preset ?? 'all']
  const wanted = search.trim().toLowerCase()
  return available
    .filter(isWaiting)
    .filter(isOf(game))
    .filter(({ player1Id, betAmount }) => player1Id !== userId && betAmount >= min && betAmount <= max)
    .filter(({ player1Name }) => player1Name.toLowerCase().includes(wanted))
}

export const liveMatches = (shown: Challenges, game: string | null) => shown.filter(isLive).filter(isOf(game))

export function gameCounts(key: string, available: Challenges, shown: Challenges) {
  const waiting = available.filter(isWaiting).filter(isOf(key)).length
  const live = shown.filter(isLive).filter(isOf(key)).length
  return { waiting, live, isTrending: live >= 2 || waiting >= 3 || waiting + live >= 4 }
}

/** The ids that weren't there at the last read. After the first read, or an empty list, nothing counts as new. */
export function arrivals(before: readonly string[] | null, now: readonly string[]): string[] {
  return before?.length ? now.filter((id) => !before.includes(id)) : []
}
