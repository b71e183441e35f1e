import { isRecord } from '@/core/records/read-values'
import type { Frame } from '@/core/realtime/create-realtime-socket'
import { type AwaitedFriend, type MatchmakingStatus, type MultiplayerMatch, readMultiplayerMatch } from '@/competition/matchmaking/matchmaking-records'

interface MatchmakingSearch {
  /** Since when the player searches, by this device's clock; null outside a search. */
  searchingSince: number | null
  /** An invited friend who hasn't answered yet. */
  awaited: AwaitedFriend | null
  found: MultiplayerMatch | null
  /** A status that was asked for before this moment is outdated. */
  changedAt: number
  /** The matches of the last reading; null before the first one. */
  knownMatches: readonly string[] | null
}

export type MatchmakingEvent =
  | { type: 'queued' | 'cancelled' | 'closed' }
  | { type: 'invited'; friend: AwaitedFriend }
  | { type: 'matched'; match: MultiplayerMatch | null }
  | { type: 'frame'; frame: Frame }
  | { type: 'status'; status: MatchmakingStatus }

export const noSearch: MatchmakingSearch = { searchingSince: null, awaited: null, found: null, changedAt: 0, knownMatches: null }

function followStatus(
  state: MatchmakingSearch,
  { askedAt, queuedAt, activeMatches, awaited }: MatchmakingStatus,
): MatchmakingSearch {
  if (askedAt < state.changedAt) return state
  const knownMatches = activeMatches.map(({ id }) => id)
  if (queuedAt !== null) {
    const since = Date.parse(queuedAt)
    return { ...state, knownMatches, searchingSince: state.searchingSince ?? (Number.isNaN(since) ? askedAt : since) }
  }
  const waits = state.searchingSince !== null || state.awaited !== null
  // A match that was made while the connection was down, so that no message told of it.
  const missed = waits && state.knownMatches ? activeMatches.find(({ id }) => !state.knownMatches?.includes(id)) : undefined
  return {
    ...state,
    knownMatches,
    searchingSince: null,
    awaited: awaited ? (awaited.at(-1) ?? null) : missed === undefined ? state.awaited : null,
    found: missed ?? state.found,
  }
}

function followFrame(state: MatchmakingSearch, { type, data }: Frame, now: number): MatchmakingSearch {
  switch (type) {
    case 'match_found':
      return { ...state, searchingSince: null, found: readMultiplayerMatch(data) ?? null, changedAt: now }
    case 'invite_response': {
      const match = isRecord(data) && data.accepted === true ? readMultiplayerMatch(data.match) : undefined
      return { ...state, awaited: null, found: match ?? state.found, changedAt: now }
    }
    case 'matchmaking_queued':
      return { ...state, searchingSince: now, changedAt: now }
    case 'matchmaking_cancelled':
      return { ...state, searchingSince: null, changedAt: now }
    default:
      return state
  }
}

/** The player's search for an opponent, from the page's own presses, the server's messages and its readings. */
export function stepMatchmaking(state: MatchmakingSearch, event: MatchmakingEvent, now: number): MatchmakingSearch {
  switch (event.type) {
    case 'queued':
      return { ...state, searchingSince: state.searchingSince ?? now, changedAt: now }
    case 'invited':
      return { ...state, awaited: event.friend, changedAt: now }
    case 'cancelled':
      return { ...state, searchingSince: null, changedAt: now }
    case 'matched':
      return { ...state, searchingSince: null, found: event.match, changedAt: now }
    case 'closed':
      return { ...state, found: null }
    case 'frame':
      return followFrame(state, event.frame, now)
    case 'status':
      return followStatus(state, event.status)
  }
}
