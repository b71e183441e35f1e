import { createSignal } from '@/kit/create-signal'

const refreshWanted = createSignal()
const userChanged = createSignal()

/** Somebody changed the signed-in user's data on the server. */
export const requestUserRefresh = refreshWanted.raise
export const onUserRefreshRequest = refreshWanted.listen

/** The signed-in user left or became another one: drop whatever was kept for that user. */
export const onSessionUserChange = userChanged.listen
export const announceSessionUserChange = userChanged.raise
