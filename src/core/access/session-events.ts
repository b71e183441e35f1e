import { createSignal } from '@/kit/create-signal'

const refreshWanted = createSignal()
const userChanged = createSignal()
const playerLeft = createSignal()
const sessionEnded = createSignal()

export const USER_ADDRESS = '/api/auth/me'

/** The read of the signed-in user, balance included: the session holds its answer, and reads again when it is marked stale. */
export const sessionUserKey = [USER_ADDRESS]

/** Somebody changed the signed-in user's data on the server. */
export const requestUserRefresh = refreshWanted.raise
export const onUserRefreshRequest = refreshWanted.listen

/** The signed-in user left or became another one: drop whatever was kept for that user. */
export const onSessionUserChange = userChanged.listen
export const announceSessionUserChange = userChanged.raise

/** The player signed out, or somebody else signed in: what waited for that player's return goes too. */
export const onPlayerLeft = playerLeft.listen
export const announcePlayerLeft = playerLeft.raise

/** The server ended the session, which nobody here asked for. */
export const onSessionEnd = sessionEnded.listen
export const announceSessionEnd = sessionEnded.raise
